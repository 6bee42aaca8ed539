/*
 * Draws the film for any given time. `render` clamps the time, finds the shot and sends it to
 * `shoot`, or to `section` when the whole house is seen cut open; bloom, flash and title follow on
 * the finished picture. `shoot` poses the people first, because the camera may follow them, then
 * lights the place and draws room, people, shadows, carried things and effects. The renderer, the
 * stock of models and the tools are shared by all scenes, so a picture within the picture has to
 * be complete before the main one begins.
 */
import { handHeld } from '#kits/films/cameras.ts';
import { Captions } from '#kits/films/captions.ts';
import type { Film } from '#kits/films/film-player.ts';
import { FilmFrame, progressOf, rise, type Shot, shotIn, within } from '#kits/films/frame.ts';
import { Lights } from '#kits/films/lights.ts';
import { basisM } from '#kits/films/rig.ts';
import { Effects } from '#kits/films/sprites.ts';
import { TextureTable } from '#kits/films/textures.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Area, DrawOptions, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { type Acted, Company, palmOf } from '../kit/company.ts';
import { Stock, snores, type Tools } from '../kit/places.ts';
import { CAMS } from './cameras.ts';
import { LOOKS } from './cast.ts';
import { signAt } from './neon.ts';
import { TEXTURES } from './paint.ts';
import { arcade } from './places/arcade.ts';
import { below } from './places/below.ts';
import { atBar, loft } from './places/loft.ts';
import type { Moment, Place } from './places/place.ts';
import { street } from './places/street.ts';
import { studio } from './places/studio.ts';
import { bar, beatAt, DURATION, music, SHOTS } from './shots.ts';
import { broomAt, type Player, WORLDS } from './world.ts';

export { music };

/**
 * `bar` and `loft` are one and the same place with different worlds and cameras. `house` is
 * absent, as it is put together from three of these. The keys also drive `warm`, so each of them
 * needs at least one shot in SHOTS.
 */
const PLACES: Readonly<Record<string, Place>> = { studio, arcade, loft, bar: loft, below, street };
/** The house without its front: who lives on which floor, from above. */
const floors = [
  { scene: 'loft', cam: 'circle', eye: [0.1, 1.5, 0.4], at: [0.1, 1.45, -4], fov: 36, wide: 0.86 },
  { scene: 'below', cam: 'broom', eye: [0, 1.5, 4.6], at: [0, 1.36, -1], fov: 39, wide: 0.4 },
  { scene: 'arcade', cam: 'floors', eye: [0, 1.5, 3.2], at: [0, 1.3, -2], fov: 34, wide: 0.86 },
] as const;

/** A pole that both hands are on; when they are apart, the right one keeps it. */
function alongHands(one: Acted): Matrix {
  // The right palm counts as the lower end, whichever hand is really lower; the sign taken below
  // puts that right.
  const [low, high] = [palmOf(one, 'R'), palmOf(one)];
  const way = V3.sub(high, low);
  // On the way it lies over his shoulder.
  if (V3.len(way) > 0.4)
    return M4.chain(M4.translate(...low), M4.rotY(one.pose.ry), M4.rotX(-0.6), M4.translate(0, 0.42, 0));
  // The pole must not turn over when the left hand drops below the right: a way of [0.1, -0.3, 0]
  // becomes [-0.1, 0.3, 0] before it is normalised. Hands at nearly the same height, or in the
  // same spot, give no usable direction, so the pole stands upright.
  const up = V3.norm(Math.abs(way[1]) < 0.02 ? [0, 1, 0] : V3.mul(way, Math.sign(way[1])));
  // `up` has some height in either case, so it is never parallel to the z axis and the cross
  // product does not vanish.
  const x = V3.norm(V3.cross(up, [0, 0, 1]));
  return basisM(V3.lerp(low, high, 0.5), x, up, V3.cross(x, up));
}

class Vorrin {
  private readonly r: Renderer;
  private readonly frame: FilmFrame;
  private readonly company: Company;
  private readonly tools: Tools;
  private readonly stock: Stock;
  /**
   * Filled by `look` and then read by `carry` within the same frame.
   */
  private readonly inGlass;
  private readonly captions: Captions;

  constructor(r: Renderer) {
    this.r = r;
    this.frame = new FilmFrame(r);
    this.company = new Company(r, LOOKS, music);
    this.stock = new Stock(r);
    this.inGlass = r.frameTexture();
    this.captions = new Captions(this.frame);
    this.tools = {
      r,
      T: new TextureTable(r, TEXTURES),
      lights: new Lights(r),
      fx: new Effects(r),
      // Only a filler: `shoot` puts in the drawer of the current place before any place gets the
      // tools.
      draw: () => {},
    };
  }

  /**
   * The people take the first half of the progress and the places the second. With six places the
   * steps after 0.5 are a twelfth each: 0.583, 0.667 and so on up to 1. Rendering the middle of
   * each scene's first shot makes its models and textures come into use before the film runs.
   */
  *warm(): Generator<number> {
    for (const share of this.company.warm()) yield share / 2;
    const scenes = Object.keys(PLACES);
    for (const [at, scene] of scenes.entries()) {
      const shot = SHOTS.find((each) => each.scene === scene)!;
      this.render((shot.start + shot.end) / 2);
      yield 0.5 + (at + 1) / scenes.length / 2;
    }
  }

  render(time: number) {
    const t = clamp(time, 0, DURATION);
    const shot = shotIn(SHOTS, t);
    const { frame } = this;
    frame.clear();
    if (shot.scene === 'house') this.section(t, shot);
    else {
      // The lens on the bar samples this picture, so it must be drawn before the main one.
      if (shot.cam === 'glass') this.look(t);
      this.shoot(t, shot, frame.main);
    }
    frame.bloom({ strength: PLACES[shot.scene]?.bloom ?? 0.6, gain: 3.4, add: -2.75 });
    frame.flash(this.flashAt(t));
    this.title(within(t, 0.9, 5.5, 0.4));
    return {
      shot,
      polys: frame.polys,
      fade: Math.max(1 - rise(t, 0.2, 0.6), rise(t, DURATION - 0.9, DURATION - 0.1)),
      overlay: null,
    };
  }

  private title(alpha: number): void {
    if (alpha <= 0) return;
    const { captions } = this;
    captions.begin();
    const font = 'Georgia, "Times New Roman", serif';
    captions.text(
      'Воррин',
      0.062,
      0.76,
      { size: 0.055, font, colour: '#9ad8f0', align: 'left', shadow: 0.7 },
      { alpha, anchor: [0, 0] },
    );
    captions.text(
      'Не спи со мной',
      0.06,
      0.81,
      { size: 0.11, font, italic: true, colour: '#fff0e4', align: 'left', shadow: 0.8 },
      { alpha, anchor: [0, 0] },
    );
  }

  /** What is seen in the barman's glass: the whole evening, upside down. */
  private look(t: number): void {
    // The shot is made up around `t`, which puts the progress in its middle. Its camera is not
    // called `glass`, so `carry` does not reach for the lens texture while that texture is being
    // drawn into.
    const shot: Shot = { scene: 'loft', cam: 'trio', start: t - 1, end: t + 1 };
    const upsideDown = handHeld([0, 1.4, 0.3], [0, 1.45, -3.6], 40, t, 0.3, Math.PI);
    this.frame.feed(this.inGlass, 0.6, (area) => this.shoot(t, shot, area, upsideDown), 0.8);
  }

  /** All floors at once, and a beam between each two of them. */
  private section(t: number, { start, end }: Shot): void {
    const { frame, tools } = this;
    const { main } = frame;
    // The wall is 4 by 2.25 units and the tiles are 1 by 1, so the third row runs over the edge.
    frame.overlay(4, 2.25);
    for (let column = 0; column < 4; column++)
      for (let row = 0; row < 3; row++)
        frame.rect(column, row, 1, 1, { texture: tools.T.get('brick'), glows: true, tint: [0.72, 0.6, 0.66] });
    // At a height of 720 each floor gets 240 and an edge of 12. The loft, first in the list, lies
    // at y 492 and is 216 high, the arcade at y 12. Between two pictures 24 of the brick wall stay
    // visible.
    const height = Math.floor(main.h / 3);
    const edge = Math.round(main.h / 60);
    floors.forEach(({ scene, cam, eye, at, fov, wide }, floor) => {
      const w = Math.round(main.w * wide);
      const y = main.y + main.h - (floor + 1) * height + edge;
      const area = { x: main.x + Math.round((main.w - w) / 2), y, w, h: height - 2 * edge };
      this.shoot(t, { scene, cam, start, end }, area, handHeld(eye, at, fov, t, 0.2));
    });
  }

  private shoot(
    t: number,
    shot: Shot,
    area: Area,
    camera = undefined as ReturnType<typeof handHeld> | undefined,
  ): void {
    const { frame, r, company } = this;
    const place = PLACES[shot.scene]!;
    const beat = beatAt(t);
    // Posing comes before the camera, since portraits and some other shots aim at the people's
    // points.
    const cast = WORLDS[shot.scene]!(t, beat, shot).map((player) => company.act(player, t) as Acted & Player);
    const people = Object.fromEntries(cast.map((one) => [one.look, one]));
    const u = progressOf(shot, t);
    const view = {
      near: 0.05,
      far: 90,
      ...(camera ?? CAMS[shot.scene]![shot.cam]!(t, u, people)),
      fx: { vignette: 0.35, grain: 0.02, time: t },
    };
    const now: Moment = { t, beat, shot, u, energy: music.energyAt(t), camera: view, people };
    // A shallow copy: `draw` belongs to this place, while lights and effects stay the same objects
    // as in `this.tools`, which `carry` uses.
    const tools = { ...this.tools, draw: this.stock.drawer(place) };
    const light = place.light(now, tools);
    frame.begin(light, view, area);
    tools.lights.look(view);
    tools.fx.begin(view, t);
    // The fence has to be blended because its texture is transparent between the wires. Parts
    // without a key get no texture, only a shine.
    this.stock
      .roomOf(place)
      .draw(r, tools.T, null, (key) =>
        key === 'fence'
          ? { blend: true, texture: tools.T.get(key) }
          : key
            ? { texture: tools.T.get(key) }
            : { spec: [0.25, 18] },
      );
    place.draw?.(now, tools);
    // Used twice, once with the options of the shadow pass and once for the people themselves.
    // Carried things are not in it, so they cast no shadow here.
    const act = (options?: DrawOptions) => {
      for (const one of cast) company.draw(one, options);
    };
    // Each place's light has to provide `sunDir`; the shadows are thrown along it onto the floor.
    throwShadows(r, floorAt(place.floor), { dir: light.sunDir! }, act, 0.34);
    act();
    for (const one of cast) {
      if (one.isHidden) continue;
      this.carry(one, t, shot);
      const [x, y, z] = one.m.pts.head;
      // Adding `x` to the time shifts the phase, so sleepers in different spots do not snore in
      // step.
      if ((one.asleep ?? 0) > 0.7) snores(tools, t + x, [x + 0.12, y + 0.2, z + 0.1]);
    }
    place.glow?.(now, tools);
    tools.fx.draw();
  }

  /**
   * Glass, cloth and ring come from the loft's stock and the broom from the one below, whatever
   * place the shot is in, because people take these things along.
   */
  private carry(one: Acted & Player, t: number, shot: Shot): void {
    const things = this.stock.drawer(loft);
    if (one.carries === 'glass') {
      const at = palmOf(one);
      // He has put it down to look into it.
      const isNear = shot.cam === 'glass';
      const place = M4.chain(
        isNear ? M4.translate(...atBar(0.01, 1.08, 0.12)) : M4.translate(at[0], at[1] - 0.055, at[2]),
        M4.rotY(one.pose.ry),
        M4.rotX(isNear ? 0 : 0.12),
        M4.scale(isNear ? 1.25 : 1),
      );
      // The lens goes first, so that the blended glass lies over it.
      if (isNear) things('lens', place, { texture: this.inGlass, glows: true, tint: [0.9, 0.95, 1] });
      things('glass', place, { blend: true, spec: [1, 40] });
      if (isNear) return;
      const rag = palmOf(one, 'R');
      things('cloth', M4.chain(M4.translate(rag[0], rag[1] - 0.01, rag[2] + 0.01), M4.rotY(one.pose.ry + 0.5)));
    }
    if (one.carries === 'ring') {
      const [x, y, z] = palmOf(one, 'R');
      things('glass', M4.translate(x, y - 0.055, z), { blend: true, spec: [1, 40] });
      things('ring', M4.chain(one.m.handL, M4.scale(1.16)), { spec: [1, 30] });
      const glint = V3.add(M4.point(one.m.handL, [0, -0.1, -0.01]), [-0.02, 0.01, 0.05]);
      // The sine has a cycle of about 1.57 seconds and its negative half is cut off, so the value
      // rests at 0.16 for half the time and swells to 0.36 in between.
      this.tools.lights.glow(glint, 0.16 + 0.2 * Math.max(0, Math.sin((t - bar(39)) * 4)), [1, 0.86, 0.5], 0.8);
    }
    if (one.carries === 'broom') {
      const broom = this.stock.drawer(below);
      // In the room below the broom follows `broomAt`, not the hands; on the stairs and in other
      // scenes it lies along the hands.
      const isBelow = shot.scene === 'below' && shot.cam !== 'stairs';
      const since = t - shot.start;
      // The spin begins 2.2 seconds into the shot at 9 radians per second, so at 3 seconds it has
      // turned by 7.2. While it spins, the height is held at 1.9 instead of following the
      // knocking.
      const turn = shot.cam === 'twirl' && since > 2.2 ? (since - 2.2) * 9 : 0;
      const [x, y, z] = broomAt(t);
      broom('broom', isBelow ? M4.chain(M4.translate(x, turn ? 1.9 : y, z), M4.rotX(turn)) : alongHands(one));
    }
  }

  /** Light of the sign when it comes back. */
  private flashAt(t: number): number {
    // bar(67) is also where the long fault of the sign in neon.ts ends, so the two must change
    // together. Halfway through the 0.3 seconds the flash is 0.25, and in a flicker of the sign,
    // where `no` is 0.15, just under 0.04.
    const since = t - bar(67);
    return since >= 0 && since < 0.3 ? 0.5 * (1 - since / 0.3) * signAt(t).no : 0;
  }
}

export const film: Film = {
  duration: DURATION,
  create(r) {
    const vorrin = new Vorrin(r);
    return { warm: () => vorrin.warm(), render: (t) => vorrin.render(t) };
  },
};
