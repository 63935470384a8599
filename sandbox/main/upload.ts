import { randomUUID } from 'node:crypto'
import { refuse, type Call, type Handlers, type Resources } from '../endpoint'
import { traveller } from '../users'
import { table } from '../world'

const stored = table(() => new Map<string, { type: string; body: Uint8Array }>())

/** Not SVG: served from the app's own address, its scripts could read the app's storage. */
const PICTURE_TYPE = /^image\/(jpeg|png|gif|webp|avif|heic)$/

/** Keeps the pictures of a call and gives their addresses, joined by ",". */
export async function keep({ files, world }: Call) {
  if (!files.length || !files.every(file => PICTURE_TYPE.test(file.type))) refuse('请选择图片')
  const addresses = files.map(async file => {
    const name = randomUUID()
    stored(world).set(name, { type: file.type, body: new Uint8Array(await file.arrayBuffer()) })
    return `/sandbox/upload?name=${name}`
  })
  return (await Promise.all(addresses)).join(',')
}

const keepAsRecord = async (_: unknown, call: Call) => ({ url: await keep(call) })

export const upload: Handlers = {
  'ManageUser/HotelUpload': (_, call) => {
    traveller(call)
    return keep(call)
  },
  'Base/Upload': keepAsRecord,
  'base/UploadAliOss': keepAsRecord,
  'HotelCommunityTheme/UploadAliOss': keepAsRecord,
}

export const uploadResources: Resources = {
  // The app asks for a smaller copy by adding "?…" to an address.
  upload: ({ name = '' }, { world }) => stored(world).get(name.split('?')[0]!),
}
