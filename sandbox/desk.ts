import { escapeHtml, webPage, type Resources } from './endpoint'
import { byNumber, orders } from './orders'
import type { World } from './world'

/** Something that waits for a merchant or for the platform's staff. */
export interface DeskJob {
  /** The heading that it stands under. */
  group: string
  /** Unique on the desk. */
  number: string
  title: string
  /** Yuan. */
  amount?: number
  /** By the label of their button. */
  steps: Record<string, () => void>
  /** What a code carries, so that one phone can follow it. */
  link?: string
}

const orderJobs = (world: World): DeskJob[] =>
  orders(world)
    .toSorted(byNumber)
    .map(order => ({
      group: order.kind.name,
      number: order.number,
      title: order.kind.title(order),
      amount: order.amount,
      steps: order.kind.merchantSteps?.(order, world) ?? {},
    }))

const sources = [orderJobs]

/** Puts jobs that are not orders on the desk of every world. Call it once, at the top level of a module. */
export function addDeskJobs(source: (world: World) => DeskJob[]) {
  sources.push(source)
}

const openJobs = (world: World) =>
  sources.flatMap(source => source(world)).filter(job => job.link || Object.keys(job.steps).length)

function jobForm({ number, title, amount, steps, link }: DeskJob) {
  const buttons = Object.keys(steps)
    .map(escapeHtml)
    .map(label => `<button name="step" value="${label}">${label}</button>`)
  return `<form method="post" action="/sandbox/desk/do"><input type="hidden" name="number" value="${escapeHtml(number)}">
<b>${escapeHtml(title)}</b><small>${escapeHtml(number)}${amount ? ` · ￥${amount.toFixed(2)}` : ''}</small>
${buttons.join('')}${link ? `<a href="${escapeHtml(link)}">打开链接</a>` : ''}</form>`
}

function deskPage(world: World, notice = '在这里扮演商家：确认、发货、核销、审核退款。') {
  const jobs = openJobs(world)
  const groups = [...new Set(jobs.map(job => job.group))]
  const links = groups.map((group, index) => `<a href="#group-${index}">${escapeHtml(group)}</a>`)
  const sections = groups.map((group, index) => {
    const forms = jobs.filter(job => job.group === group).map(jobForm)
    return `<section id="group-${index}"><h2>${escapeHtml(group)}</h2>${forms.join('')}</section>`
  })
  // The address is put back, so that a reload shows the desk and does not send the last step again.
  return webPage(
    '商家工作台',
    `<style>h2{margin:0 0 12px}form{padding:12px 0;border-top:1px solid #e6edf2}small{display:block;color:#5f7079;overflow-wrap:anywhere}
form button{margin:8px 8px 0 0}nav{display:flex;flex-wrap:wrap;gap:4px 16px}a{color:#0c8a4f}</style>
<script>history.replaceState(null, '', '/sandbox/desk')</script>
<p role="status">${escapeHtml(notice)}</p><nav>${links.join('')}</nav>
${sections.join('') || '<section>暂无待办事项</section>'}`,
  )
}

export const deskResources: Resources = {
  desk: (_, { world }) => deskPage(world),

  'desk/do': ({ number, step = '' }, { world }) => {
    const job = openJobs(world).find(one => one.number === number)
    if (!job || !Object.hasOwn(job.steps, step)) return undefined
    job.steps[step]!()
    return deskPage(world, `${job.title}：“${step}”已完成`)
  },
}
