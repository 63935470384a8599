// Profile pictures, 240 units square; they are shown cut to a circle.
import {
  ball,
  darker,
  dot,
  down,
  glow,
  lighter,
  mix,
  oval,
  path,
  radial,
  rect,
  slant,
  stroke,
  transform,
  WHITE,
  type Art,
} from './svg'

/**
 * Both outlines of a cut use the portrait's own 240-unit grid: the back is painted before the
 * shoulders and face, the front after the face so that it falls over the forehead. The keys also
 * form the allowed values of Sitter.haircut.
 */
const HAIRCUTS = {
  long: {
    back: 'M120 34C66 34 60 90 62 130S44 196 60 214H180C196 196 176 170 178 130S174 34 120 34',
    front: 'M76 116C66 60 96 42 122 42S174 62 164 116C158 92 142 82 132 66 118 88 88 90 76 116',
  },
  parted: {
    back: 'M76 112C58 60 86 34 120 34S182 56 164 112Z',
    front: 'M78 108C64 62 86 32 126 34 160 34 176 66 162 108L155 84Q146 80 142 68 116 86 88 82Z',
  },
  bob: {
    back: 'M120 36C70 36 62 84 62 124Q60 166 92 166H148Q180 166 178 124C178 84 170 36 120 36',
    front: 'M76 120C66 62 92 44 120 44S174 62 164 120L156 90Q120 84 84 90Z',
  },
  cropped: {
    back: 'M78 110C66 64 86 42 120 42S174 64 162 110Z',
    front: 'M79 108C68 70 80 46 100 42Q124 30 148 44C166 52 170 76 161 108L154 78Q120 66 86 78Z',
  },
  bun: {
    back: 'M76 116C62 70 86 48 102 44 88 10 152 10 138 44 154 48 178 70 164 116Z',
    front: 'M77 114C70 62 96 46 120 46S170 62 163 114Q152 80 120 68 88 80 77 114',
  },
}

/**
 * The optional fields may be left out: an undefined or false piece of art flattens to an empty
 * string, so the portrait simply lacks that layer.
 */
interface Sitter {
  backdrop: string
  haircut: keyof typeof HAIRCUTS
  hair: string
  clothes: string
  jacket?: boolean
  glasses?: boolean
  hat?: string
}

/**
 * Colours the face and the lower end of the neck. The ears, nose and neck shading have colours of
 * their own and do not follow a change here.
 */
const SKIN = '#f7d2b6'

/**
 * Layers are listed from back to front, since SVG paints later elements over earlier ones. The
 * neck has to follow the shirt, the face has to cover the top of the neck, and the hat comes last
 * to sit over the fringe.
 */
function portrait({ backdrop, haircut, hair, clothes, jacket, glasses, hat }: Sitter): Art {
  const { back, front } = HAIRCUTS[haircut]
  // One gradient serves both hair layers, but it is stretched over the bounding box of whichever
  // path uses it.
  const locks = slant(lighter(hair, 0.16), hair, darker(hair, 0.25))
  // Draws the art as given and again mirrored about x = 120, because x becomes 240 - x: the ear at
  // 79 reappears at 161. Pass it the left half only; centred art would be painted twice.
  const sides = (...art: Art[]) => [art, transform('translate(240) scale(-1 1)', art)]
  return [
    rect(0, 0, 240, 240, slant(lighter(backdrop, 0.5), backdrop)),
    glow(120, 110, 140, WHITE, 0.6),
    path(back, locks),
    path('M28 240Q30 196 66 187L102 175H138L174 187Q210 196 212 240Z', ball(clothes)),
    jacket && path('M100 174H140L132 240H108Z', '#fbfbfb'),
    path('M103 140V178Q120 204 137 178V140Z', down('#d9a083', '#ebb99c', SKIN)),
    jacket
      ? sides(path('M102 172 86 184 90 204 98 206 94 214 112 240Z', darker(clothes, 0.2)))
      : stroke('M100 177Q120 208 140 177', darker(clothes, 0.14), 5),
    sides(oval(79, 116, 7, 11, '#eebb9e')),
    path(
      'M80 96Q80 54 120 54T160 96C162 138 142 163 120 163S78 138 80 96',
      radial(lighter(SKIN, 0.25), SKIN, mix(SKIN, '#e0a080', 0.3)),
    ),
    sides(
      glow(96, 129, 17, '#f08a80', 0.45),
      stroke('M93 99Q101 94 111 98', hair, 2.6),
      path('M94 112Q102 104 111 112 102 117 94 112', WHITE),
      dot(103, 111, 3.8, '#38261f'),
      stroke('M93 112Q102 104 111 112', '#2c1f1c', 1.8),
      glasses && stroke('M89 111a13 12 0 1 0 26 0 13 12 0 1 0-26 0H80M115 109l5-1', '#54463f', 1.7),
    ),
    [104, 138].map(x => dot(x, 109.5, 1.1, WHITE)),
    stroke('M115 129Q120 133 125 129', '#d9987a', 1.8),
    path('M107 140Q120 144 133 140 120 155 107 140', '#cf6a62'),
    path('M110 141Q120 144 130 141 120 148 110 141', WHITE),
    path(front, locks),
    hat && [
      oval(120, 72, 82, 19, down(darker(hat, 0.15), hat)),
      path('M78 68Q78 24 120 24T162 68Q120 82 78 68', ball(hat, 0.2)),
      path('M79 56Q120 70 161 56L162 68Q120 82 78 68Z', '#3f6f66'),
    ],
  ]
}

const SITTERS: Sitter[] = [
  { backdrop: '#8fd6b8', haircut: 'parted', hair: '#2c2628', clothes: '#30476e', jacket: true },
  { backdrop: '#f9bfb0', haircut: 'long', hair: '#4a2f26', clothes: '#fbf3e6' },
  { backdrop: '#94c6f0', haircut: 'cropped', hair: '#26242a', clothes: '#3f9a80', glasses: true },
  { backdrop: '#f9d68a', haircut: 'bob', hair: '#30242a', clothes: '#d9705a', jacket: true },
  { backdrop: '#c3b5ee', haircut: 'bun', hair: '#3a2a26', clothes: '#5a7fbf', glasses: true },
  { backdrop: '#8adbe0', haircut: 'long', hair: '#6b4028', clothes: '#f3b84f', hat: '#edd29c' },
]

/**
 * Drawing waits until a function is called, because the gradients are registered in svg.ts while
 * the art is built and are emptied by picture().
 */
export const avatars = SITTERS.map(sitter => () => portrait(sitter))
