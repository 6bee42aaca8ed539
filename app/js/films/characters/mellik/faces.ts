// Faces in greys: a layer's five inks take the place of black to white.
import type { FaceRecord, FaceTones } from '../kit/drawn-face.ts';

/**
 * Gives a CSS colour for painting on a canvas: 0.5 becomes `rgb(128 128 128)`. The function of the
 * same name in `cast.ts` returns numbers for meshes instead.
 */
const grey = (k: number) => `rgb(${[k, k, k].map((part) => Math.round(part * 255)).join(' ')})`;
/**
 * Shadow and nose are fractions of the skin, so they darken along with it: skin 0.84 gives 0.57
 * for `under`. Brows follow the hair only up to 0.14: hair of 0.24 would give 0.144 and is cut,
 * which keeps brows dark on light hair.
 */
export const tonesOf = ({ skin, hair, male }: { skin: number; hair: number; male: boolean }): FaceTones => ({
  skin: grey(skin),
  under: grey(skin * 0.68),
  ink: grey(0.02),
  nose: grey(skin * 0.5),
  brow: grey(Math.min(0.14, hair * 0.6)),
  iris: [grey(0.26), grey(0.5)],
  crease: grey(0.22),
  tongue: grey(0.5),
  isGirl: !male,
});

/**
 * `satisfies` checks each face against `FaceRecord`, while `as const` keeps the exact words as
 * types.
 */
export const senpai = {
  shutYell: { eyes: 'shut', brows: 'worry', mouth: 'yell' },
  yell: { eyes: 'wide', brows: 'up', mouth: 'yell' },
  shock: { eyes: 'wide', brows: 'up', mouth: 'o' },
  flat: { eyes: 'half', brows: 'calm', mouth: 'flat' },
  annoyed: { eyes: 'half', brows: 'angry', mouth: 'wave' },
  terror: { eyes: 'wide', brows: 'worry', mouth: 'teeth' },
  /** He looks at the tip of his own nose. */
  itch: { eyes: 'cross', brows: 'worry', mouth: 'gasp' },
  relief: { eyes: 'happy', brows: 'up', mouth: 'smile' },
} as const satisfies Record<string, FaceRecord>;
export const morikumo = {
  devil: { eyes: 'smug', brows: 'devil', mouth: 'grin' },
  grin: { eyes: 'happy', brows: 'up', mouth: 'grin' },
  sly: { eyes: 'smug', brows: 'calm', mouth: 'smirk' },
  measure: { eyes: 'wink', brows: 'angry', mouth: 'flat' },
  draw: { eyes: 'open', brows: 'calm', mouth: 'smile', gaze: [0, -0.5] },
  itch: { eyes: 'cross', brows: 'worry', mouth: 'gasp' },
} as const satisfies Record<string, FaceRecord>;
export const tamsy = {
  calm: { eyes: 'half', brows: 'calm', mouth: 'flat' },
  smile: { eyes: 'happy', brows: 'calm', mouth: 'smile' },
} as const satisfies Record<string, FaceRecord>;
