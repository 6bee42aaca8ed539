/*
 * Turns a moment of time into a finished picture. `create` returns a generator that builds the
 * meshes step by step and a `render` that takes people, camera, light and shot number from
 * `stage(time)`. Within a frame the live feed comes first, then the set, televisions, shadows,
 * people and the props of that shot, and last the flat overlay. `cast` and `world` are filled by
 * the generator and then shared by all the drawing, which counts on them being there.
 */
import { ease, FilmFrame, rise, within } from '#kits/films/frame.ts';
import { linesOf } from '#kits/films/speech.ts';
import { carried } from '#kits/films/staged.ts';
import { KeyedPicture } from '#kits/films/textures.ts';
import { pulse, ring } from '#kits/films/tracks.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { build, type CastMeshes } from './cast.ts';
import { drawer, marquee, marqueeFont, message, state, stateKey } from './overlay.ts';
import {
  bigBox,
  DURATION,
  doorAt,
  moments,
  parcelTv,
  phoneAt,
  remoteAt,
  type Stage,
  speech,
  stage,
  sweaterTv,
} from './script.ts';
import { buildWorld, draw, lights, type World } from './sets.ts';
import { Televisions, televisions } from './televisions.ts';

/**
 * Finds the place for something held in both hands: halfway between two points just below the hand
 * bones, then `low` further down. The turn comes from the chest's own z axis (elements 8 and 10),
 * so the thing faces where the chest faces and does not twist with a wrist.
 */
const between = (m: Stage['people'], who: 'vantok' | 'tovrik', low: number) => {
  const bones = m[who]!.m;
  const [l, r] = [M4.point(bones.handL, [0, -0.07, 0]), M4.point(bones.handR, [0, -0.07, 0])];
  const yaw = Math.atan2(bones.chest[8]!, bones.chest[10]!);
  return M4.chain(M4.translate((l[0] + r[0]) / 2, (l[1] + r[1]) / 2 - low, (l[2] + r[2]) / 2), M4.rotY(yaw));
};

/** Left, right, at us, and then at nothing at all. */
const lookAround = (t: number) =>
  [13.9, 14.9, 15.7, 16.6, 17.5, 18.2].reduce(
    (place, at, index) => place + ([-1, 2, -1, 1, -2, 1][index] ?? 0) * rise(t, at, at + 0.12),
    0,
  );

/** What scenes are made of, once it is built. */
interface Stock {
  r: Renderer;
  tvs: Televisions;
  /**
   * Looked up by person and outfit together, as `drawPeople` does.
   */
  cast: CastMeshes;
  world: World;
}

/** What is moved by somebody, scene by scene. */
const things: Readonly<Record<number, (stock: Stock, st: Stage) => void>> = {
  // The keys are shot numbers, as `render` looks them up; a shot without an entry just draws
  // nothing extra.
  0: ({ r, cast }, { people }) => r.draw(cast.phone, M4.chain(carried(people.vantok!.m, 'L'), M4.rotX(-0.4))),
  1: ({ r, world }, { t }) => {
    const { props, surfaces } = world;
    const texture = surfaces.get('cardboard');
    // It trembles before it opens.
    const opens = ease((t - moments.rises + 0.15) / 0.3) * 2.5 + 0.25 * ring(t, moments.rises + 0.15, 2.5, 4);
    // Only the upper half of the sine is kept, so the flaps lift from rest and fall back but are
    // never pressed below it.
    const shivers = 0.05 * within(t, 14, 18.6, 0.5) * Math.max(0, Math.sin(t * 17));
    // The rightmost step works first: the flap turns about its own edge, goes out to the rim at
    // height 0.92, and is then swung round the box. With 0.33 and 0.47 as `far`, the four hinges
    // lie on a rectangle of 0.94 by 0.66.
    const flap = (mesh: typeof props.door, turn: number, far: number) =>
      r.draw(mesh, M4.chain(M4.rotY(turn), M4.translate(0, 0.92, far), M4.rotX(-Math.PI / 2 + opens + shivers)), {
        texture,
      });
    r.draw(props.slot, M4.translate(0, 0.76, 0.334));
    if (t < moments.rises) {
      // The weights add up to -1, 1, 0, 1, -1 and 0, so the eyes end in the middle again. A
      // changed weight shifts every place after it.
      const looks = lookAround(t);
      // A full blink leaves 0.15 of the height, so the eye becomes a slit and is never scaled down
      // to nothing.
      const wide = 1 - 0.85 * Math.max(pulse(t, 13.75, 13.95), pulse(t, 15.35, 15.55), pulse(t, 17.1, 17.3));
      for (const side of [-1, 1])
        r.draw(
          props.eye,
          M4.chain(M4.translate(side * 0.05 + looks * 0.022, 0.76, 0.338), M4.rotY(looks * 0.5), M4.scale(1, wide, 1)),
        );
    }
    flap(props.flapWide, 0, 0.33);
    flap(props.flapWide, Math.PI, 0.33);
    flap(props.flapDeep, Math.PI / 2, 0.47);
    flap(props.flapDeep, -Math.PI / 2, 0.47);
  },
  2: ({ r, world }, { t, people }) => {
    const { m } = people.vantok!;
    const sway = m.pelvis[12]!;
    // The foot follows the hips by less than half while the top leans the same way. With a sway of
    // 0.1 the foot moves 0.04 and the tree tilts 0.13 radians, which puts a point at height 1
    // about 0.17 aside.
    const tree = M4.chain(M4.translate(sway * 0.4, 0, 0.02), M4.rotZ(-sway * 1.3), M4.rotY(0.03 * Math.sin(t * 2)));
    world.fir.draw(r, world.surfaces, tree);
    r.draw(world.props.star, M4.chain(m.head, M4.translate(0, 0.235, 0), M4.rotZ(0.12 * ring(t, 26.8, 2, 0.6))));
    for (const side of ['L', 'R'] as const) {
      // Only the place of the hand is taken, not its turn, so the baubles hang down however the
      // wrist is held.
      const [x, y, z] = M4.point(m[`hand${side}`], [0, -0.1, 0]);
      r.draw(world.props.bauble, M4.chain(M4.translate(x, y - 0.01, z), M4.rotZ(-sway * 5)));
    }
  },
  4: ({ r, tvs, world }, { t }) => {
    const { props, surfaces } = world;
    const texture = surfaces.get('cardboard');
    const opens = ease((t - moments.opens[0]) / 0.35) * 2.4;
    for (const turn of [0, Math.PI])
      r.draw(
        props.flapParcel,
        M4.chain(M4.translate(0, 0.44, 0.08), M4.rotY(turn), M4.translate(0, 0, 0.22), M4.rotX(-Math.PI / 2 + opens)),
        { texture },
      );
    // The television's own `at` stays zero because the matrix from `parcelTv` puts it in its
    // place.
    tvs.draw({ model: 'white', at: [0, 0, 0], width: 0.42, screen: 'off' }, t, parcelTv(t));
  },
  5: ({ r, tvs, world }, { t }) => {
    const { props } = world;
    const at = M4.translate(...sweaterTv(t));
    const torn = t >= moments.opens[1];
    if (!torn) r.draw(props.wrap, M4.mul(M4.translate(...sweaterTv(t)), M4.translate(0, 0.17, 0.02)));
    else {
      tvs.draw({ model: 'grey', at: [0, 0, 0], width: 0.46, screen: 'off' }, t, at);
      r.draw(props.sweater, at);
      // Stops at 1 after 0.9 seconds, so the paper stays where it landed for the rest of the shot.
      const falls = clamp((t - moments.opens[1]) / 0.9);
      // The height falls with the square of the time, as a dropped thing does: 0.85 at first, 0.64
      // halfway and 0.01 at the end. The tilt below reaches zero at the same moment, so it lands
      // flat.
      const place: V = [0.3 * falls, 0.85 - 0.84 * falls * falls, 0.15 + 0.5 * falls];
      r.draw(props.paper, M4.chain(M4.translate(...place), M4.rotX(1.2 * (1 - falls)), M4.rotY(2 * falls)));
    }
  },
  6: ({ r, tvs, world }, { t, people }) => {
    const { props, surfaces } = world;
    // Door and label share this matrix and turn about the box's edge at its larger x and z, so
    // they must be modelled from that hinge and not from their middle.
    const hinge = M4.chain(
      M4.translate(bigBox.x + bigBox.width / 2, 0, bigBox.z + bigBox.depth / 2),
      M4.rotY(doorAt(t)),
    );
    r.draw(props.door, hinge, { texture: surfaces.get('cardboard') });
    r.draw(props.doorLabel, hinge, { texture: surfaces.get('boxEnd') });
    if (doorAt(t) > 0.3)
      tvs.draw({ model: 'red', at: [0, 0, 0], width: 0.46, screen: 'off' }, t, between(people, 'tovrik', 0.12));
  },
  9: ({ r, cast, world }, { t, people }) => {
    const { vantok, tovrik } = people;
    if (t < 94.4) r.draw(world.props.remote, M4.chain(carried(vantok!.m, 'L'), M4.rotX(-1.2)));
    if (phoneAt(t) > 0.2) r.draw(cast.phone, M4.chain(carried(tovrik!.m, 'R'), M4.rotX(-0.9)));
  },
  10: ({ r, world }, { t }) =>
    r.draw(
      world.props.remote,
      M4.chain(M4.translate(...remoteAt(t)), M4.rotY(1.5 + 0.2 * Math.sin(t * 5)), M4.rotX(0.1)),
    ),
};

export const film: SpokenFilm = {
  duration: DURATION,
  lines: linesOf(speech),
  create(r) {
    const frame = new FilmFrame(r, 16 / 9);
    const { main } = frame;
    const tvs = new Televisions(r);
    const overlay = new KeyedPicture(r, main.w, main.h, { mipmaps: false });
    let cast: CastMeshes | undefined;
    let world: World | undefined;

    // The running line: two copies long, so that it can run on for ever.
    const strip = { high: Math.round(main.h * 0.075), wide: 0, copy: 0 };
    const ruler = document.createElement('canvas').getContext('2d')!;
    ruler.font = marqueeFont(strip.high);
    // The font has to be set before this, since the width of the message depends on it.
    strip.copy = ruler.measureText(message).width;
    // One copy plus one screen is enough: with 1920 pixels and a copy of 3000 the strip is 4920
    // wide, and shifted by almost 3000 it still reaches the right edge.
    strip.wide = Math.ceil(main.w + strip.copy);
    const running = r.texture(strip.wide, marquee, { height: strip.high, clamp: true, mipmaps: false });

    function* prepare() {
      // Only an estimate of the number of steps, for the progress that is yielded; the last loop
      // caps it at 1.
      const steps = 24;
      let done = 0;
      const people = build(r);
      // The mesh set is the generator's return value, so it arrives with `done`. The one `next`
      // after that does no harm, and a `cast` left by an earlier run is kept.
      for (let now = people.next(); !cast; now = people.next()) {
        if (now.done) cast = now.value;
        yield ++done / steps;
      }
      const rooms = buildWorld(r);
      for (let now = rooms.next(); !world; now = rooms.next()) {
        if (now.done) world = now.value;
        yield ++done / steps;
      }
      // What is drawn for the first time takes longer: not in the middle of the film.
      for (const set of [...Object.values(world.sets), world.fir]) {
        frame.begin(lights.warm, { eye: [0, 1, 3], at: [0, 1, 0] });
        set.draw(r, world.surfaces);
        yield Math.min(1, ++done / steps);
      }
    }

    const drawPeople = ({ cast: onStage, people }: Stage, options?: DrawOptions) => {
      for (const { who, outfit } of onStage) {
        // Each pair of person and outfit that the stage names must exist in `cast`, or this
        // throws.
        const { person, print } = cast![`${who} ${outfit}`]!;
        const { m, acting } = people[who]!;
        person.draw(m, acting, options);
        // The print lies on the chest and is blended over the body, so it comes after it; a flat
        // shadow has no use for it.
        if (print && !options?.flat) r.draw(print.mesh, m.chest, { texture: print.texture, blend: true });
      }
    };

    /** What a camera sees of him that stands on a television. */
    const film = (st: Stage) => {
      const { shot, t, people } = st;
      const isLive = (shot === 9 && t >= moments.switches) || shot === 10 || shot === 11;
      if (!isLive) return;
      const [x, y, z] = people.vantok!.head;
      const { yaw } = people.vantok!;
      // 1.5 from his head and 0.2 radians beside the way he faces. At a yaw of 0 that is 0.30
      // aside and 1.47 in front.
      const eye = [x + Math.sin(yaw + 0.2) * 1.5, y - 0.05, z + Math.cos(yaw + 0.2) * 1.5];
      frame.feed(
        tvs.live,
        0.3,
        (area) => {
          frame.begin(
            { ...lights.cam, clear: [0.2, 0.3, 0.44] },
            { eye, at: [x, y - 0.08, z], fov: 30, near: 0.1, far: 10, colorAdd: [0.03, 0.04, 0.07] },
            area,
          );
          // Everybody else is left out, and no set is drawn: behind him there is only the clear
          // colour.
          drawPeople({ ...st, cast: st.cast.filter(({ who }) => who === 'vantok') });
        },
        4 / 3,
      );
    };

    return {
      warm: prepare,
      render(time) {
        // Without a warm-up the whole preparation runs here at once, and the first frame waits for
        // it.
        if (!world) for (const _ of prepare());
        const st = stage(time);
        const { t, shot, wallTv } = st;
        const light = lights[st.env];
        frame.clear();
        // Has to come before the main picture begins, because the televisions in it show what is
        // filmed here.
        film(st);
        // `near` and `far` stand before the spread, so a camera may bring its own; grade, added
        // colour and effects stand after it and win.
        frame.begin(light, {
          near: 0.05,
          far: 30,
          ...st.camera,
          grade: st.grade,
          colorAdd: st.colorAdd,
          fx: { vignette: 0.2, grain: 0.03, time: t },
        });
        draw(r, world!, st);
        for (const tv of televisions[shot]!) {
          const own = tv.model === 'wall' && wallTv ? { ...tv, screen: wallTv.screen } : tv;
          // The set that goes live is known by its width alone, so 0.74 must stay the same in the
          // table of televisions.
          const switched =
            shot === 9 && tv.width === 0.74 && t >= moments.switches ? { ...own, screen: 'live' as const } : own;
          tvs.draw(switched, t, undefined, tv.model === 'wall' ? wallTv?.tilt : 0);
        }
        if (![2, 5, 8].includes(shot))
          throwShadows(
            r,
            floorAt(shot === 4 ? 0.014 : 0.004),
            { dir: light.sunDir! },
            (options) => drawPeople(st, options),
            0.28,
          );
        drawPeople(st);
        things[shot]?.({ r, tvs, cast: cast!, world: world! }, st);
        // Read before the overlay, so that its rectangles are not counted.
        const polys = frame.polys;
        const now = state(st.overlay, t);
        frame.overlay(960, 540);
        if (now) frame.rect(0, 0, 960, 540, { texture: overlay.show(stateKey(now), drawer(now)), blend: true });
        if (now?.kind === 'yellowA' || now?.kind === 'yellowB') {
          const unit = 960 / main.w;
          // Jumps back by exactly one copy, which nobody sees because the text repeats there. If a
          // copy is 1500 units long, second 30 gives 2100, so the strip stands at -600.
          const x = -((t * 70) % (strip.copy * unit));
          frame.rect(x, 500, strip.wide * unit, strip.high * unit, { texture: running, blend: true });
        }
        frame.flash(st.flash);
        // The stage counts how dark it is, the caller how much is left to see, hence the reversal.
        return { polys, shot: { scene: st.set, cam: String(shot) }, fade: 1 - st.fade };
      },
    };
  },
};
