export const roomTabs = [
  { label: '标准', value: 1 },
  { label: '团队房', value: 2 },
  { label: '会议室', value: 3 },
]
