import DOMPurify from 'dompurify'

const tags = 'p div span section br hr b strong i em u s small sub sup font center blockquote h1 h2 h3 h4 h5 h6'
const listsAndPictures = 'ul ol li table thead tbody tr th td figure figcaption img'

/** Styles that dress text. None of them can load something or lift an element over the app's own controls. */
const harmlessStyle =
  /^(color|background-color|font-(size|weight|style)|text-(align|indent|decor.*)|line-height|display|max-width)$/

DOMPurify.addHook('afterSanitizeAttributes', node => {
  if (!(node instanceof HTMLElement)) return
  for (const name of Array.from(node.style)) if (!harmlessStyle.test(name)) node.style.removeProperty(name)
})

/** Keeps only what shows text and pictures. */
export function sanitise(html: string) {
  return DOMPurify.sanitize(html, {
    ALLOWED_TAGS: `${tags} ${listsAndPictures}`.split(' '),
    ALLOWED_ATTR: ['src', 'alt', 'style', 'color', 'align', 'colspan', 'rowspan'],
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
  })
}
