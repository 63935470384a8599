import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import { launch } from './common/app/launch'
import './styles/theme.css'
// Nearly every page needs these; here they cost no request of their own.
import './common/page/forms'
import './common/values/money'
// Small, and shared by the kinds of order: here it keeps the order centre within its weight.
import './platform/phone'

const app = createApp(App).use(createPinia())
void launch()
app.mount('#app')
