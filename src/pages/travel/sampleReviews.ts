// What the two sample pages show; nothing links to them.
import { settings } from '@/settings'

export const samplePictures = settings.sampleTourPictures.split(',').filter(Boolean)

const review = { comment_level: 5, title: '5.0', create: '2018-07-02  14:00:00' }

export const sampleReviews = [
  { ...review, basenickname: '山间清风', content: '景色很美，取票方便，值得再来。' },
  { ...review, basenickname: '小鹿', content: '带孩子玩了一整天，大家都很开心。', imglist: samplePictures.slice(1) },
]
