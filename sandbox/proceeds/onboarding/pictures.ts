/*
 * Takes the pictures of a filing and answers with sample readings instead of looking at them. The
 * upload routes go through `receive`, which stores the file and hands its path to a callback that
 * shapes the reply. The identity card route tells its two sides apart by the field that was sent:
 * `photo_z` yields the person, anything else is treated as `photo_f` and yields the dates. The
 * other routes serve kept uploads, drawn samples, QR codes and one document.
 */
import { readFile } from 'node:fs/promises'
import { escapeHtml, type Call, type Resources } from '../../endpoint'
import { keep, uploadResources } from '../../main/upload'
import { qrResources } from '../../qr'
import { SAMPLE_CARD, SAMPLE_COMPANY, SAMPLE_PERSON } from '../accounts'

/** Keeps the picture that came in the field `field`, and answers with what `read` makes of its path. */
async function receive(fields: Record<string, string>, call: Call, field: string, read: (path: string) => unknown) {
  // Without the expected field nothing is stored. A failure to store is turned into undefined, so
  // both cases end in the same refusal below and not in a server error.
  const address = field in fields && (await keep(call).catch(() => undefined))
  if (!address) return { json: { StatusCode: 1, Message: '请选择图片' } }
  // `keep` answers with an address that has the stored name after its first "=", and only that
  // part goes into the path. A change to the form of that address breaks every reading here.
  return { json: { StatusCode: 0, data: read(`/uploads/${address.split('=')[1]}`) } }
}

/** Whatever a picture shows, one company, one person and one card are read on it. */
export const filingPictures: Resources = {
  '/proceeds/api/user/upfile': (fields, call) => receive(fields, call, 'file[]', path => [path]),

  '/proceeds/api/system/licenseOcr': (fields, call) =>
    receive(fields, call, 'file', path => ({ path, ...SAMPLE_COMPANY, start: '2019年05月20日', time_type: '长期' })),

  '/proceeds/api/system/idcardOcr': (fields, call) =>
    'photo_z' in fields
      ? receive(fields, call, 'photo_z', path_z => ({ path_z, ...SAMPLE_PERSON }))
      : receive(fields, call, 'photo_f', path_f => ({ path_f, start: '20180601', end: '20380601' })),

  '/proceeds/api/system/cardOcr': (fields, call) =>
    receive(fields, call, 'file', path => ({ path, bank_card_number: SAMPLE_CARD, bank_name: '招商银行' })),

  '/proceeds/uploads/*': ({ '*': name = '' }, call) => uploadResources.upload!({ name }, call),

  '/proceeds/samples/*': ({ '*': label = '' }) => ({
    type: 'image/svg+xml',
    body: `<svg xmlns="http://www.w3.org/2000/svg" width="480" height="300" font-family="system-ui,sans-serif" text-anchor="middle">
<rect width="480" height="300" fill="#dcefe6"/><text x="240" y="164" font-size="40" fill="#087a49">${escapeHtml(decodeURIComponent(label))}样例</text></svg>`,
  }),

  '/proceeds/qr': qrResources.qr!,

  '/proceeds/static/*': async () => ({
    type: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
    body: await readFile(new URL('letter.docx', import.meta.url)),
  }),
}
