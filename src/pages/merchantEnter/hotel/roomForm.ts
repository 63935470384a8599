// What the three room forms hold and send.
import { filterOptions } from '@/common/hotel/hotelFilters'
import { $_formatTime, type DayRecord } from '@/common/values/dates'
import type { Id } from '@/services/envelope'
import type { BedroomFields } from '@/services/hotelOffice/inventory'

export type RoomKind = 'standard' | 'team' | 'meeting'

export const blankRoom = {
  RoomType: '1',
  RoomName: '',
  RoomTotal: '',
  Price: '',
  Acreage: '',
  BedSize: '',
  Bedtype: '',
  Casement: '',
  Breakfast: '',
  CancelStatus: '1' as BedroomFields['CancelStatus'],
  Status: '0',
  IsLastsale: '0',
  LastsaleStrat: '00:00',
  LastsaleEnd: '00:00',
  MiniOrder: '',
}

type Input = [
  name: 'RoomName' | 'RoomTotal' | 'Price' | 'Acreage' | 'MiniOrder',
  label: string,
  placeholder: string,
  complaint: string,
]

const rest: Input[] = [
  ['RoomTotal', '可售房间', '请填写可售房间数', '请填写房间数量'],
  ['Price', '价格', '请填写房间价格', '请填写房间价格'],
  ['Acreage', '房间面积', '请填写房间面积', '请填写房间面积'],
]

export const roomInputs: Record<RoomKind, Input[]> = {
  standard: [['RoomName', '房型名称', '请填写房型名称', '请填写房间名称'], ...rest],
  team: [
    ['RoomName', '团房名称', '请填写团房名称', '请填写房间名称'],
    ['MiniOrder', '最低起订', '请填写最低起订数', '请填写最低起订数'],
    ...rest,
  ],
  meeting: [
    ['RoomName', '会议室名称', '请填写会议室名称', '请填写会议室名称'],
    ['RoomTotal', '可售数量', '请填写可售数量', '请填写会议室数量'],
    ['Price', '价格', '请填写会议室价格', '请填写会议室价格'],
    ['Acreage', '会议室面积面积', '请填写会议室面积', '请填写会议室面积'],
  ],
}

/** The fields of a save; the service fills the days between the two of `DatePrice`. */
export function roomFields(
  kind: RoomKind,
  form: typeof blankRoom,
  days: DayRecord[],
  Facilities: Id[],
  price: Id = form.Price,
) {
  const { MiniOrder, ...room } = form
  const DatePrice = JSON.stringify(days.map(day => ({ day: $_formatTime(day), price })))
  if (kind === 'team') return { ...room, RoomType: '3', DatePrice, Facilities, MiniOrder }
  if (kind === 'standard')
    return { ...room, Acreage: /^\d*(\.\d{0,2})?/.exec(room.Acreage)![0], DatePrice, Facilities: [] }
  const { RoomName, RoomTotal, Price, Acreage, Status } = room
  return { RoomType: '4', RoomName, RoomTotal, Price, Acreage, DatePrice, Status }
}

/** A last-minute room on sale needs hours that open at all. They may have come with seconds. */
export const hasSaleHours = ({ Status, IsLastsale, LastsaleStrat, LastsaleEnd }: typeof blankRoom) =>
  Status === '1' || IsLastsale !== '1' || LastsaleStrat.slice(0, 5) < LastsaleEnd.slice(0, 5)

/** A room may come with a name that the list no longer has. */
const named = (names: string[], held: string) =>
  [...new Set([...names, held])].filter(Boolean).map(name => ({ label: name, value: name }))
const namesIn = (list: 'Bed' | 'Breakfast') => filterOptions(list).map(one => one.name)

/** What is picked for a bedroom: the field, its label, placeholder and complaint, and the options. */
export const roomChoices = (form: typeof blankRoom) =>
  [
    [
      'BedSize',
      '床尺寸',
      '请选择床尺寸',
      '请选择床尺寸',
      named(['1.2米', '1.3米', '1.5米', '1.8米', '2.0米'], form.BedSize),
    ],
    ['Bedtype', '床型', '请选择床型', '请选择床型', named(namesIn('Bed'), form.Bedtype)],
    [
      'Casement',
      '窗户情况',
      '请选择窗户情况',
      '请选择窗户类型',
      filterOptions('Casement').map(one => ({ label: one.name, value: String(one.pk_id) })),
    ],
    ['Breakfast', '是否早餐', '请选择是否包含早餐', '请选择早餐类型', named(namesIn('Breakfast'), form.Breakfast)],
  ] as const
