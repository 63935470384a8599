// The vocabulary that every scene is written in: shapes, paints, effects and seeded chance.
export type Art = string | false | undefined | Art[]
export type Point = readonly [x: number, y: number]
export type Range = readonly [from: number, to: number]

/**
 * Two decimals are finer than the eye needs and keep the markup short.
 */
const round = (value: number) => Math.round(value * 100) / 100
/**
 * Joins nested art in order, so list order becomes paint order. False and undefined vanish, which
 * is what lets scenes write a condition followed by && and a shape.
 */
const flatten = (art: Art): string => (Array.isArray(art) ? art.map(flatten).join('') : art || '')

export const times = <T>(count: number, make: (index: number) => T) =>
  Array.from({ length: count }, (_, index) => make(index))
/**
 * Shares outside 0 to 1 are not clamped and carry on past the ends.
 */
export const lerp = ([from, to]: Range, share: number) => from + (to - from) * share
export const around = (centre: number, reach: number): Range => [centre - reach, centre + reach]
/**
 * The inset is a fraction of one cell, taken off both ends: 0 to 100 in 4 cells with inset 0.1
 * starts with 2.5 to 22.5.
 */
export const cells = ([from, to]: Range, count: number, inset = 0): Range[] =>
  times(count, i => [lerp([from, to], (i + inset) / count), lerp([from, to], (i + 1 - inset) / count)])
/**
 * A fractional index is rounded down. The index must not be negative, because the remainder keeps
 * its sign and -1 would give undefined despite the declared type.
 */
export const cycle = <T>(items: readonly T[], index: number) => items[Math.floor(index) % items.length] as T

/**
 * The same seed gives the same sequence, so scenes can be redrawn identically. Seeds are
 * multiplied by 7 and rounded, so very close fractions may share a sequence. Each call moves the
 * state on, which makes the order of calls part of the result.
 */
export function chance(seed: number) {
  let state = Math.imul(Math.round(seed * 7) + 1, 2654435761)
  return (from = 0, to = 1) => {
    // Math.imul keeps the low 32 bits, which ordinary multiplication would lose once the product
    // grew too large; the shift makes the state unsigned again.
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0
    // Folding high bits into low ones hides the regular pattern of the plain sequence. Dividing by
    // 2 to the 32nd keeps the share below 1.
    return lerp([from, to], (Math.imul(state ^ (state >>> 15), 2246822519) >>> 0) / 2 ** 32)
  }
}

/**
 * Expects a hash and six digits: index 1 of #2c8562 reads 85, which is 133. Short colours do not
 * work, and extra opacity digits are ignored.
 */
const channel = (colour: string, index: number) => Number.parseInt(colour.slice(1 + index * 2, 3 + index * 2), 16)
/**
 * Values must stay within 0 to 255, as 256 would give three digits and spoil the colour.
 */
const hex = (value: number) => Math.round(value).toString(16).padStart(2, '0')
export const WHITE = '#ffffff'
/**
 * Halfway from black to white is 127.5 per channel, rounded to 128, giving #808080.
 */
export const mix = (a: string, b: string, share: number) =>
  `#${times(3, i => hex(lerp([channel(a, i), channel(b, i)], share))).join('')}`
/**
 * White leaves the other colour as it was and black turns it black; the result is never lighter
 * than either.
 */
export const multiply = (a: string, b: string) =>
  `#${times(3, i => hex((channel(a, i) * channel(b, i)) / 255)).join('')}`
export const lighter = (colour: string, share: number) => mix(colour, '#fffcf4', share)
export const darker = (colour: string, share: number) => mix(colour, '#181a2b', share)
/**
 * Appends two opacity digits, so the colour must not have them already. An opacity of 0.5 adds 80.
 */
export const alpha = (colour: string, opacity: number) => colour + hex(opacity * 255)

/**
 * Shared by all drawing code: maps the markup of a gradient, clip or filter to its id. It fills
 * while art is built and lasts until picture() empties it.
 */
const definitions = new Map<string, string>()
/**
 * Identical definitions reuse one id, so repeated sprites do not swell the output. Ids count up
 * from the table's size, which works because entries are removed all together, not singly.
 */
function define(tag: string, attributes: string, body: Art) {
  const markup = `${attributes}>${flatten(body)}</${tag}>`
  const key = `<${tag} ${markup}`
  const id = definitions.get(key) ?? `d${definitions.size}`
  definitions.set(key, id)
  return `url(#${id})`
}

/**
 * Spaces the colours evenly, three of them at 0, 0.5 and 1. At least two are needed, since one
 * would divide zero by zero.
 */
const stops = (colours: readonly string[]) =>
  colours.map((colour, i) => `<stop offset="${i / (colours.length - 1)}" stop-color="${colour}"/>`)
export const down = (...colours: string[]) => define('linearGradient', 'x2="0" y2="1"', stops(colours))
export const across = (...colours: string[]) => define('linearGradient', '', stops(colours))
export const slant = (...colours: string[]) => define('linearGradient', 'y2="1"', stops(colours))
export const radial = (...colours: string[]) => define('radialGradient', '', stops(colours))
/**
 * The highlight sits up and to the left of centre, so rounded things look lit from that side.
 */
export const ball = (colour: string, depth = 0.3) =>
  define('radialGradient', 'cx=".36" cy=".28" r=".85"', stops([lighter(colour, 0.35), colour, darker(colour, depth)]))
export const barrel = (colour: string) =>
  across(darker(colour, 0.1), lighter(colour, 0.25), colour, darker(colour, 0.14), darker(colour, 0.3))

export const path = (d: string, fill: string) => `<path d="${d}" fill="${fill}"/>`
export const stroke = (d: string, colour: string, width = 1) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${round(width)}" stroke-linecap="round" stroke-linejoin="round"/>`
export const rect = (x: number, y: number, width: number, height: number, fill: string, radius = 0) =>
  `<rect x="${round(x)}" y="${round(y)}" width="${round(width)}" height="${round(height)}" rx="${radius}" fill="${fill}"/>`
export const oval = (x: number, y: number, rx: number, ry: number, fill: string) =>
  `<ellipse cx="${round(x)}" cy="${round(y)}" rx="${round(rx)}" ry="${round(ry)}" fill="${fill}"/>`
export const dot = (x: number, y: number, radius: number, fill: string) => oval(x, y, radius, radius, fill)
export const through = (points: readonly Point[]) =>
  points.map(([x, y], i) => `${i ? 'L' : 'M'}${round(x)} ${round(y)}`).join('')
export const polygon = (points: readonly Point[], fill: string) => path(through(points), fill)

/** A closed outline through the points, with its corners rounded off. */
export function rounded(points: readonly Point[], radius: number) {
  // Moves from a corner towards its neighbour by the radius, but at most halfway, so the curves at
  // both ends of a short edge cannot overlap. Coinciding points have length 0, and the fallback of
  // 1 avoids dividing by it.
  const towards = ([x, y]: Point, [toX, toY]: Point) => {
    const share = Math.min(0.5, radius / (Math.hypot(toX - x, toY - y) || 1))
    return `${round(lerp([x, toX], share))} ${round(lerp([y, toY], share))}`
  }
  // Each corner becomes a line to just before it and a curve to just after it, with the corner as
  // control point. Adding the length before subtracting 1 lets the first point find the last.
  return (
    points
      .map(
        (point, i) =>
          `${i ? 'L' : 'M'}${towards(point, cycle(points, i + points.length - 1))}Q${point.map(round).join(' ')} ${towards(point, cycle(points, i + 1))}`,
      )
      .join('') + 'Z'
  )
}

const group = (attributes: string, art: Art) => `<g ${attributes}>${flatten(art)}</g>`
export const transform = (how: string, ...art: Art[]) => group(`transform="${how}"`, art)
export const fade = (opacity: number, ...art: Art[]) => group(`opacity="${opacity}"`, art)
/**
 * Only the outline's shape matters for clipping; the white fill is there because path() needs one.
 */
export const clip = (outline: string, ...art: Art[]) =>
  group(`clip-path="${define('clipPath', '', path(outline, WHITE))}"`, art)
export const shine = (...art: Art[]) => group('style="mix-blend-mode:screen"', art)
/**
 * Assumes a canvas 900 units wide: x becomes 900 - x.
 */
export const flipped = (...art: Art[]) => transform('translate(900) scale(-1 1)', art)
/**
 * Turns about the origin, so turn a sprite before put() moves it into place.
 */
export const turn = (degrees: number, ...art: Art[]) => transform(`rotate(${round(degrees)})`, art)
/** Sprites are drawn 100 units tall, standing on the origin; this stands one at a point. */
export const put = (x: number, y: number, size: number, ...art: Art[]) =>
  transform(`translate(${round(x)} ${round(y)}) scale(${size / 100})`, art)

/**
 * The filter area is fixed in the art's own units, reaching from -500 to 1300 across and to 900
 * down; anything outside is cut off. Working in sRGB keeps colours from shifting, as filters
 * otherwise compute in linear light.
 */
const effect = (steps: string, art: Art) =>
  group(
    `filter="${define('filter', 'filterUnits="userSpaceOnUse" x="-500" y="-500" width="1800" height="1400" color-interpolation-filters="sRGB"', steps)}"`,
    art,
  )
export const blur = (amount: number, ...art: Art[]) => effect(`<feGaussianBlur stdDeviation="${round(amount)}"/>`, art)
/** Displaces the art by noise: ripples on water, the ragged edge of a cloud. */
export const ruffle = (frequency: string, reach: number, softness: number, ...art: Art[]) =>
  effect(
    `<feTurbulence type="fractalNoise" baseFrequency="${frequency}" numOctaves="3"/><feDisplacementMap in="SourceGraphic" scale="${reach}" xChannelSelector="R" yChannelSelector="G"/><feGaussianBlur stdDeviation="${softness}"/>`,
    art,
  )
/** Mottles the art with noise: rock, wood grain, weathered plaster. */
export const grain = (frequency: string, strength: number, ...art: Art[]) =>
  effect(
    `<feTurbulence type="fractalNoise" baseFrequency="${frequency}" numOctaves="4"/><feColorMatrix values="0 0 0 0 .1 0 0 0 0 .09 0 0 0 0 .1 ${strength * 2} 0 0 0 ${-strength * 0.75}"/><feComposite in2="SourceGraphic" operator="atop"/>`,
    art,
  )
/**
 * Scales the red, green and blue of the art by the colour's channels and leaves its opacity alone.
 */
export const tint = (colour: string, ...art: Art[]) =>
  effect(
    `<feColorMatrix values="${channel(colour, 0) / 255} 0 0 0 0 0 ${channel(colour, 1) / 255} 0 0 0 0 0 ${channel(colour, 2) / 255} 0 0 0 0 0 1 0"/>`,
    art,
  )
/**
 * Opacity falls quickly at first and reaches zero at the rim, so no edge shows: at strength 0.7 it
 * runs 0.7, 0.35, 0.14, 0.042, 0.
 */
export const glow = (x: number, y: number, radius: number, colour = '#ffd28a', strength = 0.7) =>
  dot(x, y, radius, radial(...[1, 0.5, 0.2, 0.06, 0].map(share => alpha(colour, share * strength))))
/**
 * Unlike a glow, it stays nearly solid for the first third before fading out, which makes things
 * look firmly set down.
 */
export const shadow = (x: number, y: number, rx: number, ry: number, strength = 0.4) =>
  oval(x, y, rx, ry, radial(...[1, 0.9, 0.55, 0].map(share => alpha('#1a1420', share * strength))))

/**
 * Expects art built since the previous picture. The vignette must be made before the definitions
 * are collected, because it registers a gradient of its own.
 */
export function picture(width: number, height: number, art: Art) {
  const vignette = oval(
    width / 2,
    height / 2,
    width * 0.78,
    height * 0.85,
    radial('#10182800', '#10182800', '#10182806', '#10182838'),
  )
  // Only the first space is replaced, the one straight after the tag name, so the id lands in the
  // opening tag even when there are no other attributes.
  const defs = [...definitions].map(([markup, id]) => markup.replace(' ', ` id="${id}" `))
  // Numbering starts again from d0 for the next picture, so art kept from an earlier one would
  // point at the wrong paints.
  definitions.clear()
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><defs>${defs.join('')}</defs>${flatten(art)}${vignette}</svg>`
}
