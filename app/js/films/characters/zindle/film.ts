import { feelingAt } from '#kits/films/acting/actor.ts';
import { Captions } from '#kits/films/captions.ts';
import type { Expression } from '#kits/films/face.ts';
import { FilmFrame, rise, within } from '#kits/films/frame.ts';
import { type Acting, Person } from '#kits/films/person/person.ts';
import { type Solved, solve } from '#kits/films/rig.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { suitcase } from '#kits/films/things/household.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions, Mesh } from '#lib/gpu/renderer.ts';
import { inLanguage } from '#shell/texts.ts';
import type { Figure } from '../kit/figure.ts';
import { gripsAt, moodsOf, recordTake, SUITCASE } from './acting.ts';
import { buildCape, buildFoam, makeFigure, names, type Who, ZindleCast } from './cast.ts';
import { DURATION, speech, subtitles } from './lines.ts';
import { type Passer, passerLooks, passerNames, passers } from './passers.ts';
import { buildSet, drawGlass, drawInterior, drawNear, drawStreet, type StreetSet } from './set.ts';
import { type Mouth, type StagePose, stage } from './stage.ts';

const { D } = ZindleCast;

/** What the textbook says about everybody: a noun, and what it has. */
const nouns: readonly (readonly [
  from: number,
  to: number,
  noun: string,
  ru: string,
  en: string,
  at?: readonly [number, number],
])[] = [
  [3.9, 5.45, 'A FATHER', 'отец · имеет сына', 'has a son'],
  [5.8, 7, 'A BOY', 'мальчик · имеет отца', 'has a father'],
  [7.5, 9.1, 'A LADY', 'дама · имеет поезд', 'has a train', [0.58, 0.3]],
  [18.1, 20, 'A BARBER', 'парикмахер · имеет ножницы', 'has scissors'],
  [34.2, 36.4, 'A CHILD', 'ребёнок · имеет усы', 'has a moustache'],
  [48.6, 51.65, 'A STUDENT', 'студентка · имеет внуков', 'has grandchildren'],
  [65.4, 67.9, 'A PENSIONER', 'пенсионер · имеет отца', 'has a father', [0.6, 0.42]],
];

const mouths: Record<Mouth, Expression> = {
  shut: {},
  talk: {},
  open: {},
  smile: { smile: 0.7 },
  grin: { smile: 0.95, open: 0.14, teeth: 0.8 },
  wide: { smile: 0.9, open: 0.3 },
  o: { open: 0.5, wide: -0.8 },
};

function actingOf(who: Who, pose: StagePose, t: number): Acting {
  const feeling = feelingAt(moodsOf(who), t);
  const mouth = mouths[pose.mouth ?? 'shut'];
  const voice = mouthOf(speech, who, t);
  return {
    mood: { ...feeling, ...mouth, smile: Math.max(feeling.smile ?? 0, mouth.smile ?? -1) },
    ...(voice.open > 0 && voice),
    grips: gripsAt(who, t),
    gaze: pose.gaze ?? [0, 0],
    blink: pose.eyes === 'shut' ? 1 : 0,
  };
}

export const film: SpokenFilm = {
  duration: DURATION,
  lines: subtitles,
  create(r) {
    const frame = new FilmFrame(r, 16 / 9);
    const captions = new Captions(frame);
    const figures = {} as Record<Who, Figure>;
    const strangers = {} as Record<Passer, Person>;
    let set: StreetSet;
    let things: Record<'suitcase' | 'womanCape' | 'dadCape' | 'foam', Mesh>;
    let isReady = false;

    function* prepare() {
      if (isReady) return;
      yield* recordTake();
      set = yield* buildSet(r);
      for (const who of names) {
        figures[who] = makeFigure(r, who);
        yield;
      }
      for (const who of passerNames) {
        strangers[who] = new Person(r, passerLooks[who]);
        yield;
      }
      things = {
        suitcase: r.build((b) => suitcase(b, { colour: 0x8a5a34, width: 0.5 })),
        womanCape: r.build((b) => buildCape(b, D.woman)),
        dadCape: r.build((b) => buildCape(b, D.dad)),
        foam: r.build(buildFoam),
      };
      isReady = true;
      for (const t of [2, 23, 61]) {
        draw(t);
        yield;
      }
    }

    const bagIn = (m: Solved): Matrix => {
      const [x, y, z] = M4.point(m.handR, [0, -0.085, 0]);
      return M4.chain(M4.translate(x, y - 0.385, z), M4.rotY(Math.atan2(m.pelvis[8]!, m.pelvis[10]!) + Math.PI / 2));
    };

    function draw(time: number) {
      const { t, shot, camera, env, cast, props } = stage(time);
      const { door, flag, taxi, capes } = props;
      const state = { t, door, flag, ...(taxi && { taxi: (t - taxi[0]) * taxi[1] }) };
      frame.clear();
      frame.begin(env, { near: 0.06, far: 260, fx: { vignette: 0.22, grain: 0.02, time: t }, ...camera });
      drawStreet(r, set, state);
      drawInterior(r, set, 1, state);
      drawNear(r, set, state);
      const solved = cast.map(({ who, pose }) => ({ who, m: solve(pose, D[who]), acting: actingOf(who, pose, t) }));
      const others = passers.at(t);
      const act = (options?: DrawOptions) => {
        for (const who of passerNames) {
          const acted = others[who];
          if (acted) strangers[who].draw(acted.m, acted.acting, options);
        }
        for (const { who, m, acting } of solved) {
          const isSeated = capes && who !== 'girl';
          figures[who].draw(m, isSeated ? { ...acting, hide: ['hips', 'arms'] } : acting, options);
          if (isSeated) r.draw(who === 'woman' ? things.womanCape : things.dadCape, m.chest, options);
          if (who === 'woman' && !capes) r.draw(things.suitcase, bagIn(m), options);
          if (who === 'woman' && capes) r.draw(things.foam, figures.woman.person.headFrame(m), options);
        }
        if (props.suitcase === 'stands') r.draw(things.suitcase, M4.translate(SUITCASE[0], 0, SUITCASE[1]), options);
      };
      throwShadows(r, floorAt(0.003), { dir: env.sunDir! }, act, 0.34);
      act();
      if (!capes) drawGlass(r, set);
      drawWords(t);
      return shot;
    }

    function drawWords(t: number): void {
      captions.begin();
      for (const [from, to, noun, ru, en, [x, y] = [0.05, 0.07]] of nouns)
        captions.strip(noun, inLanguage([ru, en]), within(t, from, to, 0.25), { x, y, colour: '#e2c27c' });
      drawCard(
        within(t, 0.35, 3.5, 0.3),
        '9',
        'AT THE BARBER’S',
        inLanguage(['Английский за семьдесят секунд', 'English in seventy seconds']),
      );
      drawCard(
        rise(t, 68, 68.25),
        '10',
        'AT THE STATION',
        inLanguage(['Для тех, кто успеет', 'For those who get there']),
      );
    }

    /** The cover of the textbook. */
    function drawCard(k: number, number: string, title: string, below: string): void {
      if (k <= 0) return;
      const { w, h } = frame.main;
      frame.rect(0, 0.6 * h, w, 0.26 * h * k, { flat: [0.78, 0.12, 0.16, 0.94 * k], blend: true });
      const serif = 'Georgia, "Liberation Serif", serif';
      const showing = { alpha: k };
      captions.text('LESSON', 0.12, 0.665, { size: 0.04, colour: '#ffe9b8', spacing: 0.1 }, showing);
      captions.text(number, 0.12, 0.76, { size: 0.14, font: serif }, showing);
      captions.text(title, 0.57, 0.7, { size: 0.095, font: serif }, showing);
      captions.text(below, 0.57, 0.8, { size: 0.046, weight: 400, colour: '#ffe9b8' }, showing);
    }

    return {
      warm: prepare,
      render(time) {
        if (!isReady) for (const _ of prepare());
        const shot = draw(time);
        const fade = Math.max(1 - rise(time, 0, 0.3), rise(time, DURATION - 0.4, DURATION));
        return { polys: frame.polys, shot: { scene: 'street', cam: String(shot.index + 1) }, fade };
      },
    };
  },
};
