/*
 * Turns the recorded dance and its cast into a film that a player can ask for any moment of.
 * Preparation runs as a generator, so the models, faces and dance recording can be built in
 * slices; the scene drawing needs all of them to exist first. For each moment the shot picks the
 * camera and the people, their bodies are solved once, and the same solved bodies feed the
 * shadows, the picture, the props and the smoke. Words go on last.
 */
import { Captions } from '#kits/films/captions.ts';
import { FilmFrame, rise, within } from '#kits/films/frame.ts';
import { mouthOf } from '#kits/films/speech.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Camera, Lighting } from '#lib/gpu/renderer.ts';
import { Sprites } from '#lib/gpu/sprites.ts';
import { inLanguage } from '#shell/texts.ts';
import { Actor, type CastPose, type FaceState, type LookId, makeProps, solve } from './cast.ts';
import { barTime, DURATION, recordDance, timeOf } from './dance.ts';
import { speech, subtitles } from './lines.ts';
import { Neighbour, neighbourAt } from './neighbour.ts';
import { makeSet, type StairSet } from './set.ts';
import { cameraAt, copsAt, plindorPose, puffs, SHOTS, shotAt } from './timeline.ts';

const light: Lighting = {
  sunDir: [0.46, -0.62, -0.64],
  sunColor: [1.16, 1.02, 0.8],
  ambTop: [0.6, 0.64, 0.74],
  ambBottom: [0.52, 0.47, 0.42],
  fogColor: [0.95, 0.88, 0.76],
  fogNear: 22,
  fogFar: 95,
  clear: [0.95, 0.88, 0.76],
};

/** The file: how the slight one calls each step. */
const file: readonly (readonly [bar: number, ru: string, en: string])[] = [
  [1, 'Ищет ключи', 'Looking for keys'],
  [6, 'Дворники', 'Windscreen wipers'],
  [12, 'Горячий песок', 'Hot sand'],
  [18, 'Регулировщик', 'Traffic police'],
  [24, 'Пластинка', 'Gramophone record'],
  [32, 'Чайка', 'Seagull'],
  [37, 'Лошадь (нет)', 'Horse (absent)'],
  [47.4, 'Лифт (?)', 'Lift (?)'],
];

/**
 * Eyes go by rank: a blink beats everything, then the wide stare from beat 216, then the mood. At
 * t = 92 otvik is past 90.5 and doubts with half a smile, while gramsel, whose turn comes at 95.5,
 * still squints without one.
 */
function faceOf(who: LookId, t: number): FaceState {
  const { open } = mouthOf(speech, who, t);
  // The offsets keep blinks apart: each lasts 0.12 s in every 3.1 s, starting at t = 0 for
  // plindor, 1.0 for otvik and 1.8 for gramsel.
  const every = t + { plindor: 0, gramsel: 1.3, otvik: 2.1 }[who];
  const isShut = every % 3.1 < 0.12;
  if (who === 'plindor') {
    // One stretch of 2.035 s in three, first from 2.035 to 4.07. The jaw then hangs open by at
    // least 0.2, even when he says nothing.
    const isWide = Math.floor(t / 2.035) % 3 === 1;
    return { jaw: Math.max(open, isWide ? 0.2 : 0), smile: 1, eyes: isShut ? 'blink' : isWide ? 'wide' : 'happy' };
  }
  const writes = t % 3.4 < 2.2 && t < 85;
  // The slight one melts first; the broad one holds out for a whole flight.
  const [gives, melts] = who === 'otvik' ? [90.5, 95] : [95.5, 100.5];
  const duty = who === 'gramsel' ? 'squint' : writes ? 'down' : 'calm';
  const mood = t > melts ? 'happy' : t > gives ? 'doubt' : duty;
  const smile = t > melts ? 1 : t > gives ? 0.5 : 0;
  // While otvik speaks he looks up calmly, whatever his mood; his smile is not affected.
  const eyes = t > timeOf(216) ? 'wide' : open > 0.05 && who === 'otvik' ? 'calm' : mood;
  return { jaw: open, smile, eyes: isShut ? 'blink' : eyes };
}

export const film: SpokenFilm = {
  duration: DURATION,
  lines: subtitles,
  create(r) {
    const frame = new FilmFrame(r, 16 / 9);
    const captions = new Captions(frame);
    const smoke = new Sprites(r);
    const actors = {} as Record<LookId, Actor>;
    let set: StairSet;
    let neighbour: Neighbour;
    let props: ReturnType<typeof makeProps>;
    let isReady = false;

    function* prepare() {
      if (isReady) return;
      yield* recordDance();
      set = yield* makeSet(r);
      for (const id of ['plindor', 'gramsel', 'otvik'] as const) {
        actors[id] = new Actor(r, id);
        yield;
      }
      neighbour = new Neighbour(r);
      yield* actors.plindor.prepare(['happy', 'wide', 'blink'], [1]);
      yield* actors.gramsel.prepare(['squint', 'doubt', 'blink', 'wide'], [0, 0.5, 1]);
      yield* actors.otvik.prepare(['down', 'calm', 'happy', 'blink', 'wide'], [0, 0.5, 1]);
      props = makeProps(r);
      // Set before the trial frames, so a render that comes between two of them draws at once and
      // does not build everything again.
      isReady = true;
      for (const t of [3, 18, 56, 90, 107]) {
        draw(t);
        yield;
      }
    }

    function draw(t: number): number {
      const index = shotAt(t);
      const shot = SHOTS[index]!;
      const camera = cameraAt(t);
      const people: { id: LookId; pose: CastPose }[] = [];
      const his = plindorPose(t, shot);
      if (his) people.push({ id: 'plindor', pose: his });
      if (shot.cops) people.push(...copsAt(t, shot.cops === 'close').map(({ look, pose }) => ({ id: look, pose })));
      // Solved once per frame, because the shadow pass and the picture both call `act`.
      const solved = people.map(({ id, pose }) => ({ id, pose, m: solve(id, pose), face: faceOf(id, t) }));
      const passes = shot.cops === 'close' ? undefined : neighbourAt(t);
      const hers = passes && neighbour.person.solve(passes);
      const act = () => {
        for (const { id, pose, m, face } of solved) actors[id].draw(m, pose, face, t);
        if (hers) neighbour.draw(hers, t);
      };
      // Shadows centre on the first person: the dancer if he is in the shot, otherwise the first
      // of the cops. With nobody there, they are switched off.
      const place = solved[0]?.m.pts.pelvis;
      if (place) r.shadows(light.sunDir!, place, 2.6, act, 512, 0.6);
      else r.noShadows();
      frame.clear();
      // The camera is spread last, so its own values win over the defaults before it.
      frame.begin(light, { near: 0.08, far: 260, fx: { vignette: 0.2, grain: 0.015, time: t }, ...camera });
      // The sky travels with the eye, so no camera move brings it nearer.
      r.draw(set.sky, M4.translate(camera.eye[0]!, camera.eye[1]!, camera.eye[2]!), { glows: true, noFog: true });
      // Stone in the morning sun; from below one sees little but risers.
      set.all.draw(r, set.T, null, (key) => (key === 'steps' ? { tint: [1.2, 1.16, 1.08] } : {}));
      const isMended = t >= barTime(52.4);
      r.draw(set.notices[isMended ? 'works' : 'broken'], null, { texture: set.T.get(isMended ? 'works' : 'broken') });
      act();
      if (shot.cops === 'close')
        for (const { id, m } of solved) {
          if (id === 'gramsel') r.draw(props.cigarette, M4.chain(m.handR, M4.translate(0.012, -0.11, 0.03)));
          else r.draw(props.notebook, M4.chain(m.handL, M4.translate(-0.03, -0.1, 0.02), M4.rotZ(-1.1)));
        }
      // Blended leaves come after the solid things, which must already be in the picture behind
      // them.
      set.leaves.draw(r, set.T, null, { blend: true });
      const smoker = solved.find(({ id }) => id === 'gramsel');
      if (shot.cops === 'close' && smoker) drawSmoke(t, camera, M4.point(smoker.m.head, [0, -0.07, 0.13]));
      drawWords(t);
      return index;
    }

    /** What he has thought about comes out again, slowly. */
    function drawSmoke(t: number, camera: Camera, [x, y, z]: readonly [number, number, number]): void {
      // Smoke starts half a second after a puff. Before the first one this is infinite, and
      // nothing is drawn.
      const since = t - (puffs.findLast((at) => at + 0.5 <= t) ?? Number.NEGATIVE_INFINITY) - 0.5;
      if (since > 3) return;
      smoke.begin(camera);
      // Seven sprites start 0.09 s apart, the last at 0.54 s. Each has faded out at age 2.4, so
      // all are gone by 2.94 s, just inside the limit of 3 above.
      for (let puff = 0; puff < 7; puff++) {
        const age = since - puff * 0.09;
        if (age <= 0) continue;
        const place = [
          x + 0.02 + 0.26 * age + 0.03 * Math.sin(puff * 2 + age),
          y + 0.16 * age,
          z + 0.16 * (1 - Math.exp(-3 * age)),
        ];
        const alpha = 0.2 * Math.min(1, age * 4) * Math.max(0, 1 - age / 2.4);
        smoke.square(place, 0.06 + 0.16 * age, { turn: puff + 0.4 * age, colour: [0.8, 0.78, 0.74], alpha });
      }
      smoke.draw({ texture: set.T.get('puff'), additive: true, noFog: true });
    }

    function drawWords(t: number): void {
      captions.begin();
      file.forEach(([bar, ru, en], at) => {
        const from = barTime(bar) + 0.2;
        const k = within(t, from, from + 2.3, 0.22);
        if (k > 0)
          captions.strip(inLanguage([ru, en]), inLanguage([`протокол, пункт ${at + 1}`, `report, item ${at + 1}`]), k, {
            x: 0.05,
            y: 0.07,
            colour: '#f0b428',
          });
      });
    }

    return {
      warm: prepare,
      render(time) {
        // Without a finished warm-up, the first render runs the whole preparation in one go.
        if (!isReady) for (const _ of prepare());
        const t = Math.max(0, Math.min(DURATION, time));
        const index = draw(t);
        // Takes the unclamped time, whereas the picture holds at the first or last frame.
        const fade = Math.max(1 - rise(time, 0, 0.25), rise(time, DURATION - 0.35, DURATION));
        return { polys: frame.polys, shot: { scene: 'stairs', cam: String(index + 1) }, fade };
      },
    };
  },
};
