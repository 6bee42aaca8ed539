/*
 * Plays one figure through a list of gestures and reactions, two seconds apiece, under a fixed
 * camera. The place in the list sets both when an entry is acted and which caption stands under
 * it, so the two stay together when entries are added.
 */
import { type GestureName, gestures } from '../acting/gestures.ts';
import { bow, carry, crouch, doubleTake, jump, shaking, sit, staggered, take, thrown } from '../acting/reactions.ts';
import { hold } from '../cameras.ts';
import { stagedFilm } from '../staged.ts';

/** Every gesture by its name, two seconds each; then what can happen to people. `--at 1,3,5 …` shows them in the middle. */
const names = Object.keys(gestures) as GestureName[];
const happens = {
  take: take(),
  doubleTake: doubleTake(),
  shaking: shaking(),
  staggered: staggered([0, 0, -1]),
  thrown: thrown([0.5, 0, -1], { rises: 0.8 }),
  sit: sit([0, 0.45, -0.4], 0.6),
  bow: bow(),
  crouch: crouch(),
  jump: jump(),
  carry: carry(),
};
const actionNames = Object.keys(happens);
const all = [...names, ...Object.values(happens)];

export const film = stagedFilm({
  duration: all.length * 2,
  fades: [0.01, 0.01],
  cast: {
    anna: {
      look: { size: 'woman', skin: 0xf0c8a8, hair: ['bob', 0x8a3a1e], top: { colour: 0x3a6ab0 } },
      marks: [[0, 0, 0, 0]],
      looks: [[0, 'ahead']],
      doing: all.map((what, at) => [at * 2, at * 2 + 2, what] as const),
    },
  },
  sets: { floor: (b) => b.at(0, -0.05, 0, () => b.box(9, 0.1, 9, 0xb8a88c)) },
  light: {
    sunDir: [-0.4, -0.8, -0.5],
    sunColor: [0.9, 0.85, 0.75],
    ambTop: [0.5, 0.52, 0.6],
    ambBottom: [0.4, 0.36, 0.34],
    clear: [0.6, 0.7, 0.8],
  },
  shots: [[0, () => hold([0.9, 1.4, 3.4], [0, 0.95, 0], 36)]],
  // Gestures are their own captions; reactions are objects, so their name is looked up by what is
  // left after the gestures. Three seconds after the last gesture ends, the index is one past
  // `names.length`, which gives `doubleTake`.
  over: ({ t }, { captions }) => {
    const what = all[Math.floor(t / 2)];
    captions.begin().subtitle(typeof what === 'string' ? what : (actionNames[Math.floor(t / 2) - names.length] ?? ''));
  },
});
