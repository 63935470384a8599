// The ten guest rooms: one plan, varied by its beds, palette, outlook and where the camera stands.
import {
  bed,
  bench,
  chandelier,
  coffeeTable,
  floorLamp,
  glazing,
  LINEN,
  nightstand,
  painting,
  rug,
  shell,
  slats,
  sofa,
  sunlight,
  wallWash,
  type Palette,
} from './furniture'
import { outlooks } from './landscapes'
import { BLOSSOM, DAY, DUSK, houseplant, MORNING, NIGHT, SUNSET, type Light } from './nature'
import {
  across,
  alpha,
  around,
  ball,
  cells,
  cycle,
  darker,
  down,
  flipped,
  glow,
  lighter,
  mix,
  oval,
  path,
  rect,
  stroke,
  times,
  type Art,
  type Range,
} from './svg'
import { QUARTER, standing, View, type Thing } from './view'

/**
 * Using satisfies checks each entry against Palette while keeping the exact keys, so PALETTES.sand
 * is known to exist and a misspelt name fails to compile.
 */
export const PALETTES = {
  sand: { wall: '#f0e7d9', panel: '#bb8d5e', floor: '#c9a275', wood: '#9a6c43', fabric: '#cdbba3', accent: '#2f8a7c' },
  navy: { wall: '#d9cfc2', panel: '#2f4260', floor: '#8a6446', wood: '#5f412d', fabric: '#b07a4c', accent: '#d9a441' },
  coast: { wall: '#f6f4ee', panel: '#a9d0d6', floor: '#dfc8a4', wood: '#cfa878', fabric: '#e6dac5', accent: '#2f8fc4' },
  walnut: {
    wall: '#eee2cc',
    panel: '#7c4c30',
    floor: '#a5764c',
    wood: '#6b4029',
    fabric: '#d9c7a5',
    accent: '#b5412f',
  },
  sage: { wall: '#f1eee4', panel: '#93ad94', floor: '#d2b48a', wood: '#b58b5c', fabric: '#e3d8c4', accent: '#cf7f4e' },
  slate: { wall: '#e8e8e8', panel: '#a38566', floor: '#a99c8e', wood: '#57504c', fabric: '#77849a', accent: '#2c4f82' },
  blush: { wall: '#f5ebe3', panel: '#d9ab98', floor: '#c7a07a', wood: '#a5764e', fabric: '#f0e2d2', accent: '#8a5a72' },
  sunny: { wall: '#fbf4e2', panel: '#9ccfc0', floor: '#dcbc8e', wood: '#d1a56e', fabric: '#f3d08a', accent: '#ee8a66' },
  emerald: {
    wall: '#eadfcb',
    panel: '#27574b',
    floor: '#936a46',
    wood: '#54392a',
    fabric: '#dcc9a8',
    accent: '#c9973c',
  },
} satisfies Record<string, Palette>

/**
 * The beds value does more than pick furniture: it also sets where the window wall stands, how
 * many paintings hang, how deep the rug is and whether there is a chandelier.
 */
interface Room {
  palette: Palette
  beds: 'king' | 'twin' | 'family' | 'suite'
  wall: 'slats' | 'panels'
  outlook: keyof typeof outlooks
  light: Light
  camera: View
  flip?: boolean
}

/**
 * Shared by the shell, feature wall, glazing and chandelier, so they all meet the same ceiling.
 */
const HEIGHT = 280
/**
 * The cameras stand at negative depths, in front of the feature wall at depth 0. Several rooms
 * share one, so moving it reframes all of them.
 */
const CORNER = new View([175, 138, -490], -0.45, 262, 640)
const FACING = new View([120, 140, -520], -0.3, 262, 680)
const TO_WINDOW = new View([330, 138, -370], -0.98, 262, 640)
const WIDE = new View([215, 150, -560], -0.43, 245, 720)
const SUITE = new View([190, 150, -640], -0.53, 255, 720)

/**
 * Drawn about 100 units tall on the origin, ready for standing(). The poles come first so the
 * canvas hides their lower parts. The five flags sag along half a sine wave: the outer ones hang
 * from about y = -56 and the middle one from about -53, with the colours repeating from the
 * fourth.
 */
const tent = (): Art => [
  stroke('M-26 0 6-100M26 0-6-100', '#b5844e', 1.8),
  path('M0-84-38 0Q0 6 38 0Z', across('#fffaf0', '#e3d5bd')),
  path('M0-54Q-4-20-17 2H17Q4-20 0-54', '#a5805a'),
  oval(0, -3, 11, 6, ball('#ee8a66')),
  times(5, i =>
    path(`M${i * 6 - 15} ${-56 + Math.sin(i * 0.78) * 3}h6l-3 7Z`, cycle(['#ee8a66', '#5cb5a3', '#f3c04f'], i)),
  ),
]

/**
 * Positions run across the room and then in depth, with an optional turn last. Pieces near the
 * window are placed from left, so they follow that wall: with left at -270 the plant stands at
 * -222.
 */
function furnishings(p: Palette, beds: Room['beds'], left: number): Thing[] {
  const plant: Thing = [left + 48, -48, standing(165, houseplant())]
  // The double bed and its two nightstands, shared by the king and suite layouts.
  const king: Thing[] = [
    [0, -105, bed(p, 92)],
    [-135, -24, nightstand(p)],
    [137, -24, nightstand(p)],
  ]
  // The cases cover the whole union, so no default is needed. A new kind of bed without a case
  // here would leave a path that returns nothing, which strict type checking rejects.
  switch (beds) {
    case 'king':
      return [...king, plant, [0, -240, bench(p.fabric)], [left + 70, -190, sofa(p.accent, 1, LINEN), -0.9]]
    case 'twin':
      return [
        [-98, -105, bed(p, 56)],
        [98, -105, bed(p, 56)],
        [0, -24, nightstand(p)],
        [200, -24, nightstand(p)],
        plant,
        [left + 65, -200, sofa(p.fabric, 1, p.accent), -1],
      ]
    // The smaller bed takes its accent from a copy of the palette, leaving p unchanged for the
    // larger bed. The floor cushion is written as a model in place, with its shadow drawn before
    // it.
    case 'family':
      return [
        [-130, -105, bed({ ...p, accent: '#4fa9b8' }, 50)],
        [85, -105, bed(p, 82)],
        [-42, -24, nightstand(p)],
        plant,
        [-190, -270, standing(150, tent())],
        [-60, -300, v => [v.shadow([-26, 30], [-24, 24]), v.cushion([-24, 24], [0, 32], [-24, 24], '#f3c04f', 16)]],
      ]
    // The sofa gets the same quarter turn as the window wall, so it lines up with that wall
    // instead of the bed.
    case 'suite':
      return [
        ...king,
        plant,
        [left + 60, -140, standing(165, floorLamp())],
        [left + 110, -290, sofa(p.fabric, 3, p.accent), -QUARTER],
        [-85, -345, coffeeTable(BLOSSOM)],
        [0, -235, bench(p.accent)],
      ]
  }
}

/**
 * Builds the room from the shell forwards, with the window on the left, and mirrors the finished
 * picture if asked.
 */
function room({ palette: p, beds, wall, outlook, light, camera: v, flip }: Room): Art {
  // King rooms are narrower: their window wall stands 40 units closer than in the other layouts.
  const left = beds === 'king' ? -270 : -310
  // A view set at the foot of the left wall and turned a quarter, so the ranges given to the
  // glazing and sunlight run along that wall, not across the room.
  const windowWall = v.from(left, 0, -QUARTER)
  // The stretch of back wall that is decorated. Slats, panels and wall wash share it so their
  // edges agree. Split into five cells it gives 86 units apiece, and the 0.09 inset trims 7.74
  // from both ends, so the first panel runs from -187.26 to -116.74.
  const feature: Range = [-195, 235]
  // Order matters here. Sunlight falls on the rug but goes under the furniture, and the last layer
  // tints everything below it. The 0.6 threshold is tested twice and must agree: below it come
  // sunlight and a warm glow, otherwise a dark wash over the full 900 by 600.
  const art = [
    shell(v, { x: [left, 520], height: HEIGHT, wall: p.wall, floor: p.floor, flooring: 'planks' }),
    wall === 'slats'
      ? slats(v, feature, HEIGHT, p.panel)
      : [
          v.front(feature, [0, HEIGHT], 0, down(p.panel, darker(p.panel, 0.18))),
          cells(feature, 5, 0.09).map(panel =>
            stroke(`${v.frontOutline(panel, [24, 258], 0)}Z`, alpha(lighter(p.panel, 0.4), 0.6), 1.4),
          ),
        ],
    wallWash(v, feature, HEIGHT),
    beds === 'twin' || beds === 'family'
      ? [-105, 95].map(x => painting(v, around(x, 42), [150, 222], p.accent))
      : painting(v, [-72, 72], [150, 225], p.accent),
    glazing(windowWall, [-480, -30], HEIGHT, outlooks[outlook](light), mix(p.fabric, p.wall, 0.3)),
    rug(v, [-190, 205], [beds === 'suite' ? -430 : -295, -70], mix(p.wall, p.panel, 0.22)),
    light.lit < 0.6 && sunlight(windowWall, [-420, -60]),
    v.arrange(...furnishings(p, beds, left)),
    beds === 'suite' && chandelier(v, [-40, 218, -280], HEIGHT, 48),
    light.lit < 0.6
      ? glow(130, 220, 420, '#fff6e0', 0.2)
      : rect(0, 0, 900, 600, down('#2a1c3020', '#2a1c3000', '#2a1c3038')),
  ]
  // Mirroring happens after everything is drawn, so layouts are always written with the window on
  // the left, and the light and shadows turn over with the furniture.
  return flip ? flipped(art) : art
}

/**
 * The order here is the order of the exported rooms. A room may spread a palette and override some
 * colours, as the last one does, without altering the shared entry.
 */
const ROOMS: Room[] = [
  { palette: PALETTES.sand, beds: 'king', wall: 'slats', outlook: 'city', light: DAY, camera: CORNER },
  { palette: PALETTES.navy, beds: 'king', wall: 'panels', outlook: 'city', light: DUSK, camera: FACING, flip: true },
  { palette: PALETTES.coast, beds: 'king', wall: 'panels', outlook: 'sea', light: DAY, camera: TO_WINDOW },
  {
    palette: PALETTES.walnut,
    beds: 'king',
    wall: 'slats',
    outlook: 'karst',
    light: MORNING,
    camera: TO_WINDOW,
    flip: true,
  },
  { palette: PALETTES.sage, beds: 'twin', wall: 'panels', outlook: 'garden', light: DAY, camera: WIDE },
  { palette: PALETTES.slate, beds: 'twin', wall: 'slats', outlook: 'city', light: MORNING, camera: FACING, flip: true },
  {
    palette: PALETTES.blush,
    beds: 'twin',
    wall: 'panels',
    outlook: 'peaks',
    light: DAY,
    camera: new View([350, 148, -420], -0.88, 255, 640),
  },
  { palette: PALETTES.sunny, beds: 'family', wall: 'panels', outlook: 'sea', light: DAY, camera: WIDE, flip: true },
  { palette: PALETTES.emerald, beds: 'suite', wall: 'panels', outlook: 'city', light: NIGHT, camera: SUITE },
  {
    palette: { ...PALETTES.sand, fabric: '#ebe3d5', accent: '#3f74a0' },
    beds: 'suite',
    wall: 'slats',
    outlook: 'sea',
    light: SUNSET,
    camera: SUITE,
    flip: true,
  },
]

/**
 * Kept as functions so that a room's gradients and filters are registered just before its own
 * picture is assembled.
 */
export const rooms = ROOMS.map(plan => () => room(plan))
