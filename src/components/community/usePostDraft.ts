/*
 * Keeps the text and pictures of a community post while it is written, then publishes them.
 * Pictures the service already has and newly picked files share one list, told apart by `file`.
 * Publishing uploads the files first and then posts their addresses with the text. `stored` holds
 * the addresses known to the service, so an edit can name those it dropped; `start` has to fill it
 * before an edit.
 */
import { shallowReactive } from 'vue'
import { messageOf, textsOf, type Failure, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { uploadFiles } from '@/common/calls/upload'
import { submitOnce, type Check } from '@/common/page/forms'
import { $_showToast, toastRefusal } from '@/common/page/messages'
import { text } from '@/common/values/text'
import { choosePictures, useLocalAddresses } from '@/platform/pictures'
import type { CommunityPost, PostKeys } from '@/services/community'
import type { Acknowledged } from '@/services/envelope'

export interface DraftPicture {
  address: string
  /** Only of one that is not stored yet. */
  file?: File
}

export const MOST_PICTURES = 9

/** The service's words, for as long as it takes to read them. */
export const toastLonger = (failure: Failure) => $_showToast({ title: messageOf(failure), duration: 3000 })

/** The text and pictures of a post that is being written, and their way to the service. `keys` are asked at the submit. */
export function usePostDraft(keys: () => PostKeys, published: () => unknown, { once = false } = {}) {
  const addressOf = useLocalAddresses()
  let stored: string[] = []

  async function send(): Promise<Outcome<Acknowledged> | (() => Promise<Outcome<Acknowledged>>)> {
    // Text, picture list and keys are taken before the upload, so what is typed meanwhile does not
    // alter this post.
    const [{ text: Content, pictures }, own] = [{ ...draft }, keys()]
    const kept = pictures.filter(one => !one.file).map(one => one.address)
    const files = pictures.flatMap(({ file }, index) => (file ? { name: `image-${index}`, file } : []))
    const uploaded = files.length ? await uploadFiles(files, 'HotelCommunityTheme/UploadAliOss') : undefined
    if (uploaded?.ok === false) {
      if (uploaded.failure) toastRefusal(uploaded.failure)
      return { ok: false }
    }
    const added = addressesIn(uploaded?.data.url)
    const Images = [...kept, ...added].join()
    // With a and b stored, b taken out and a new file uploaded as c, `Images` is "a,c" and
    // `DelImages` is "b".
    const DelImages = stored.filter(address => !kept.includes(address)).join() || undefined
    // An edit that is refused goes on with the stored pictures.
    if (own.Id && added.length) {
      // From here the uploads count as stored: another try does not upload them again, and names
      // them in `DelImages` if they were taken out since.
      stored.push(...added)
      draft.pictures = [...kept, ...added].map(address => ({ address }))
    }
    const form = { ...own, Content, Images, DelImages, ClientType: 3 } as const
    return () => $post('HotelCommunityTheme/AddHotelCommunityThemeAsync', form)
  }

  // Reactive at the top level only, so `pictures` is replaced, never changed in place.
  const draft = shallowReactive({
    text: '',
    pictures: [] as DraftPicture[],

    /** Starts from a post, or from nothing. */
    start(post?: CommunityPost) {
      stored = picturesOf(post)
      draft.text = text`${post?.Content}`
      draft.pictures = stored.map(address => ({ address }))
    },

    change(changes: { text?: string; pictures?: DraftPicture[] }): void {
      Object.assign(draft, changes)
    },

    async chooseImage() {
      const files = await choosePictures(MOST_PICTURES - draft.pictures.length)
      // Reads the list anew after the picker; the cut holds the limit even if pictures were added
      // meanwhile.
      draft.pictures = [...draft.pictures, ...files.map(file => ({ address: addressOf(file), file }))].slice(
        0,
        MOST_PICTURES,
      )
    },

    publish: submitOnce({
      checks: (): Check[] => [[draft.text.trim() || draft.pictures.length, { modal: '内容不能为空' }]],
      indicator: '发布中',
      send,
      done() {
        if (!once) draft.start()
        $_showToast('发布成功')
        published()
      },
      failed: toastLonger,
      again: !once,
    }),
  })
  return draft
}

export type PostDraft = ReturnType<typeof usePostDraft>

const addressesIn = (joined: string | undefined) => textsOf(text`${joined}`.split(','))

export const picturesOf = (post: CommunityPost | undefined) => addressesIn(post?.Images)
