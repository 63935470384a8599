// Choosing the city that the hotel, travel and recreation areas share.
import { computed, reactive } from 'vue'
import { globalData } from '@/common/app/globalData'
import { isRecord, recordOf, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { showRefusal } from '@/common/page/messages'
import { useHistory } from '@/common/page/useHistory'
import { useLoad } from '@/common/page/useLoad'
import { isAlone, navigateBack, usePage } from '@/host'
import { storage } from '@/platform/storage'
import type { CityIndex } from '@/services/place'
import { pointOf } from './getLocation'

const isIndex = (index?: CityIndex): index is CityIndex => isRecord(recordOf(index, 'indexCities')?.indexCities)

/** Fetched once per installation. */
async function askCityIndex(): Promise<Outcome<CityIndex>> {
  const cached = storage.get<CityIndex>('cityList')
  if (isIndex(cached)) return { ok: true, data: cached }
  return $post('Base/Location', {}, index => {
    if (!isIndex(index)) return
    storage.set('cityKey', ['hot', ...Object.keys(index.indexCities)])
    storage.set('cityList', { hotCities: index.hotCities, indexCities: index.indexCities })
  })
}

interface CityChoice {
  historyKey: string
  /** The way to the area's home, for a picker that has no page below it. */
  goHome: () => unknown
  /** Shows no history and no current city, and leaves the choice as the history's only entry for its caller. */
  merchant?: boolean
}

/** Gives all that a `CityPicker` binds. */
export function useCityChoice({ historyKey, goHome, merchant }: CityChoice) {
  const page = usePage()
  const recent = useHistory<string>(historyKey, 8)
  const known = () => (globalData.location.now ?? globalData.location.old)?.city

  // With a page below, the traveller came on purpose: choosing by hand is the way out when no position comes.
  if (!merchant && !known() && isAlone()) page.leaveAfter(0, goHome)

  return reactive({
    index: useLoad(askCityIndex, { read: index => (isIndex(index) ? index : undefined), failed: showRefusal }),
    recent: computed(() => (merchant ? [] : recent.entries.map(cityName => ({ cityName })))),
    current: computed(() => (merchant ? undefined : known())),
    onClearHistory: recent.clear,

    onPick({ cityName }: { cityName: string }) {
      recent.add(cityName, earlier => merchant || earlier === cityName)
      globalData.location.now = { ...pointOf(globalData.location.old), city: cityName, address: cityName }
      if (isAlone()) goHome()
      else navigateBack()
    },
  })
}
