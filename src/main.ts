import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import { launch } from './common/launch'
import './styles/theme.css'

const app = createApp(App).use(createPinia())
void launch()
app.mount('#app')
