/*
 * Computes each picture of the film from its time alone: the shots on screen, the poses, faces and
 * light of their people, the framing, and the words on top. A scene keeps one renderer with its
 * art, cast, things, lights and captions, and the art's dimness and the things' halo are shared
 * state set anew while shots are drawn. Warming up prepares faces and sets in advance; after that
 * each render clears the frame, draws the shots panel by panel, then the flash and the captions.
 */
import { Captions } from '#kits/films/captions.ts';
import { ease, FilmFrame, within } from '#kits/films/frame.ts';
import { Lights } from '#kits/films/lights.ts';
import type { EyeName } from '#kits/films/portrait/face.ts';
import { blinkAt } from '#kits/films/song.ts';
import { linesOf, mouthOf } from '#kits/films/speech.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Area, PointLight, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { inLanguage } from '#shell/texts.ts';
import { cropOf, frame as framing, type ShotCamera, viewOf, windowOf } from './camera.ts';
import { Cast, solve } from './cast.ts';
import { lightOf } from './light.ts';
import { stressOf } from './moves.ts';
import { LOOKS } from './people.ts';
import { bar, beat, duration, glassAt, jumped, speech } from './score.ts';
import { Art, BUILD, type SetKey } from './sets.ts';
import { headOf, shotsAt } from './shots.ts';
import { strips } from './strips.ts';
import type { Actor, Shot } from './takes.ts';
import { Things } from './things.ts';

/** How much the lemonade shines: at first it has its moods. */
const glowAt = (t: number): number => (t < bar(8) ? glassAt(t) : t > 126 ? 0 : 1);
/** What he has drunk shines out of him. */
const insideAt = (t: number): number => ease((t - bar(63) + 0.12) / 0.3) * (1 - ease((t - duration + 0.5) / 0.35));

const title = ['СВЕТИТСЯ — ЗНАЧИТ, СВЕЖИЙ', 'IF IT GLOWS, IT’S FRESH'] as const;

/** Cameras come slowly nearer, with each beat of a refrain a little more, and with each jump of the picture at once. */
function cameraOf(shot: Shot, t: number, jumps: number): ShotCamera {
  const { camera, start, end } = shot;
  // A camera without `f` is already finished, so drift, beat and jumps don't touch it.
  if (!('f' in camera)) return camera;
  const isRefrain = refrains.some(([from, to]) => t >= bar(from) && t < bar(to));
  // Strongest on the beat and gone just before the next: 0.045 at its start, about 0.011 halfway.
  const punch = isRefrain ? 0.045 * (1 - ((t / beat) % 1)) ** 2 : 0;
  // The drift adds 5% by the end of a shot. Shots under a second get less: half a second reaches
  // only 1.025.
  const near = 1 + (0.05 * (t - start)) / Math.max(1, end - start) + punch + 0.16 * jumps;
  // A camera may override shake and seed, which come before the spread; `f` comes after it, so the
  // nearer value wins.
  return framing(headOf(shot), { shake: 0.006, seed: Math.round(start * 7), ...camera, f: camera.f * near }, t);
}
/**
 * In bars, the end not included. The first numbers also time the flashes in `render`.
 */
const refrains = [
  [16, 24],
  [32, 40],
  [56, 62],
] as const;

class Scene {
  private readonly r: Renderer;
  private readonly art: Art;
  private readonly cast: Cast;
  private readonly things: Things;
  private readonly lights: Lights;
  private readonly frame: FilmFrame;
  private readonly captions: Captions;
  private readonly sets = new Map<SetKey, () => void>();

  /**
   * The order matters: things need the art and the lights, captions need the frame.
   */
  constructor(r: Renderer) {
    this.r = r;
    this.art = new Art(r);
    this.cast = new Cast(r);
    this.lights = new Lights(r);
    this.things = new Things(r, this.art, this.lights);
    this.frame = new FilmFrame(r, { aspect: 16 / 9 });
    this.captions = new Captions(this.frame);
  }

  /**
   * Yields progress: faces take it up to 0.85, sets the rest. It stops short of 1: three sets
   * would give 0.85, 0.9, 0.95.
   */
  *warm(): Generator<number> {
    // Every face that will be made in the film is made now.
    for (let t = 0; t < duration; t += 0.07) {
      for (const shot of shotsAt(t))
        for (const actor of shot.actors(t)) this.cast.prepare(actor.look, actor.pose, this.faceOf(actor, t));
      yield (0.85 * t) / duration;
    }
    const keys = Object.keys(BUILD) as SetKey[];
    // The sets below are not only built but also called once, so a frame is begun for them,
    // without light or camera.
    this.frame.clear();
    this.frame.begin(null, {});
    for (const [at, key] of keys.entries()) {
      this.setOf(key)();
      yield 0.85 + (0.15 * at) / keys.length;
    }
  }

  /**
   * A set is built at its first use and kept; the function returned draws it.
   */
  private setOf(key: SetKey): () => void {
    let draw = this.sets.get(key);
    if (!draw) {
      draw = BUILD[key](this.r, this.art);
      this.sets.set(key, draw);
    }
    return draw;
  }

  render(time: number) {
    const t = clamp(time, 0, duration);
    const shots = shotsAt(t);
    this.frame.clear();
    for (const shot of shots) this.drawShot(shot, t);
    // Falls from 0.6 to 0 in 0.16 s, so 0.3 at 0.08 s. Afterwards the value passed is negative.
    for (const [from] of refrains) if (t >= bar(from)) this.frame.flash(0.6 * (1 - (t - bar(from)) / 0.16));
    this.write(shots, t);
    return { polys: this.frame.polys, shot: shots[0]?.start, fade: ease((t - duration + 0.3) / 0.28) };
  }

  /** All panels of a shot share its people: they are posed once. */
  private drawShot(shot: Shot, t: number): void {
    const { frame, r } = this;
    // Only the poses follow the jumped moment. Camera drift, glow and faces keep the real time, so
    // mouths stay with the speech.
    const { t: moment, jumps } = jumped(t);
    const actors = shot.actors(moment).map((actor) => ({ actor, bones: solve(actor.look, actor.pose) }));
    const camera = cameraOf(shot, t, jumps);
    const view = viewOf(camera);
    // The art is shared between shots, so this is set for lit ones too. Dark ones go from 0.16 to
    // 0.76 with the glow.
    this.art.dim = shot.isDark ? 0.16 + 0.6 * glowAt(t) : 1;
    const whole = M4.perspective(camera.fov, 16 / 9, 0.05, 120);
    const glow = glowAt(t);
    const points: PointLight[] = actors
      .filter(({ actor }) => actor.prop === 'glass')
      .map(({ bones }) => ({
        pos: V3.add(bones.pts.wristR, [0, 0.05, 0.08]),
        color: [0.72, 1, 0.25],
        k: (shot.isDark ? 1.1 : 0.3) * glow,
        fall: 9,
      }));
    const inside = lightOf(shot.set, !!shot.isDark, glow, points);
    // From the street one sees what the sun of the street shines on.
    const light = shot.things?.includes('office') ? { ...inside, sunDir: [0.3, -0.45, 0.8] } : inside;
    shot.rects.forEach((rect, index) => {
      const area = this.areaOf(rect);
      // Panels share camera and view; each takes its own window out of the whole 16:9 projection.
      const proj = M4.mul(windowOf(cropOf(rect, shot, index)), whole);
      frame.begin(light, { eye: camera.eye, at: camera.at, view, proj }, area);
      this.lights.look(camera);
      this.things.office(shot, 'wall');
      this.setOf(shot.set)();
      this.things.halo = shot.isDark ? 1 : 0.45;
      this.things.ofSet(shot, glow);
      for (const { actor, bones } of actors) {
        const { who } = LOOKS[actor.look];
        // 126 is also where `glowAt` drops to 0: the glow passes from the glass to him. Change
        // both together.
        const isLit = who === 'hadrek' && t > 126;
        const inside = isLit ? insideAt(t) : 0;
        const own =
          inside > 0 ? { glows: true, tint: [0.12 + 0.55 * inside, 0.12 + 0.98 * inside, 0.1 + 0.12 * inside] } : {};
        // Drawing the body returns the hands, which the prop needs, so props come after.
        const hands = this.cast.draw(actor.look, bones, actor.pose, this.faceOf(actor, t), this.art, own);
        if (actor.prop) this.things.inHands(actor.prop, hands, bones, glow, t);
        // Eyes fade in as the glow sinks: 0.6 at a glow of 0.2, and 0 at 0.5, so nothing pops at
        // the threshold.
        if (shot.isDark && glow < 0.5 && inside === 0)
          this.cast.drawEyes(actor.look, bones.head, this.faceOf(actor, t).eyes, 1 - glow * 2);
      }
      this.things.office(shot, 'window');
    });
    r.noShadows();
  }

  /**
   * A blink beats the eyes the actor asks for, and those beat the ones widened by stress. Warming
   * up uses the same method, so it prepares the faces that drawing asks for.
   */
  private faceOf({ look, eyes, smile = 0 }: Actor, t: number) {
    const { who } = LOOKS[look];
    const mouth = mouthOf(speech, who, t);
    // A patient man blinks once in two minutes.
    const isBlinking =
      who === 'hadrek' ? Math.abs(t - 91.9) < 0.09 : blinkAt(t, who.length * 3 + who.charCodeAt(0)) > 0.45;
    const stressed: EyeName = stressOf(who, t) > 0.75 ? 'wide' : 'calm';
    return {
      jaw: mouth.open * 0.82,
      smile: clamp(smile + 0.5 * Math.max(0, mouth.wide)),
      eyes: isBlinking ? ('blink' as const) : (eyes ?? stressed),
    };
  }

  /** A panel in pixels; between two runs a thin black line. */
  private areaOf([x, y, w, h]: readonly [number, number, number, number]): Area {
    const { main } = this.frame;
    const gap = Math.max(1, Math.round(main.h / 270));
    // Edges are rounded, not widths, so neighbouring panels meet on the same pixel.
    const [left, right] = [Math.round(x * main.w), Math.round((x + w) * main.w)];
    const [top, bottom] = [Math.round(y * main.h), Math.round((y + h) * main.h)];
    // Only left and top edges inside the picture give way, so a line is one gap thick, not two.
    const edge = (isInner: boolean) => (isInner ? gap : 0);
    const [l, t] = [left + edge(x > 0.001), top + edge(y > 0.001)];
    // Panels count from the top, areas from the bottom: at a height of 1080, the upper half starts
    // at 540.
    return { x: main.x + l, y: main.y + main.h - bottom, w: right - l, h: bottom - t };
  }

  private write(shots: readonly Shot[], t: number): void {
    const { captions } = this;
    captions.begin();
    for (const { word, rects, start } of shots) {
      if (!word) continue;
      const [x, y, w, h] = rects[0]!;
      const text = inLanguage(word);
      // The tightest limit wins: ten letters in a panel half the picture wide get 0.0725, not
      // 0.12.
      const size = Math.min(text.length > 1 ? 0.12 : 0.2, (w * 1.45) / text.length, h * 0.34);
      // Opaque after a third of the 0.14 s, while the word still shrinks from 1.4 to its size.
      const k = clamp((t - start) / 0.14);
      // The colour is chosen by the first wording, not the shown one, so it is the same in every
      // language.
      const style = {
        size,
        weight: 900,
        outline: '#10140a',
        width: 2,
        colour: word[0] === 'СТЁРТО' ? '#c8d4cc' : '#e8ff5a',
      };
      captions.text(text, x + w / 2, y + h * 0.86, style, { alpha: clamp(k * 3), scale: 1.4 - 0.4 * ease(k) });
    }
    const name = within(t, bar(6, 9.5), bar(7, 10), 0.25);
    if (name > 0) {
      // Stays between 0.5 and 1, so the title never goes out while flickering.
      const flicker = 0.75 + 0.25 * Math.sin(t * 11) * Math.sin(t * 6);
      captions.text(
        inLanguage(title),
        0.5,
        0.3,
        { size: 0.078, weight: 900, colour: '#d8ff3a', shadow: 0.9, width: 1 },
        { alpha: name * flicker },
      );
    }
    for (const [count, sixteenth, seconds, who, about, colour] of strips) {
      const from = bar(count, sixteenth);
      captions.strip(inLanguage(who), inLanguage(about), within(t, from, from + seconds, 0.22), { y: 0.76, colour });
    }
  }
}

export const film: SpokenFilm = {
  duration,
  lines: linesOf(speech),
  // Arrow functions keep both methods bound to their scene when the caller takes them off the
  // object.
  create(r) {
    const scene = new Scene(r);
    return { warm: () => scene.warm(), render: (t) => scene.render(t) };
  },
};
