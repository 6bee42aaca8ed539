/*
 * Draws a film of a cat in a camp for whatever time it is asked for. create builds the camp, the
 * cat, two people and the painters' helpers once, and the inner functions share them. For each
 * frame stage turns the time into camera, light, poses and menu state; draw3D paints the world
 * from that, and drawScreen then lays captions, menu, the reaching paw and the cursor over it. The
 * order of drawing matters throughout, since later things cover earlier ones.
 */
import { Captions } from '#kits/films/captions.ts';
import { ease, FilmFrame, lerp, rise, within } from '#kits/films/frame.ts';
import { Person } from '#kits/films/person/person.ts';
import { Effects } from '#kits/films/sprites.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Camera, DrawOptions } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { inLanguage } from '#shell/texts.ts';
import { draw as drawCat, drawCatShadow, drawPaw, makeCat, solveCat } from './cast.ts';
import { cookAt, cookLook, heroAt, heroLook } from './people.ts';
import { duration, moments } from './script.ts';
import { type Stage, stage } from './stage.ts';
import {
  barBox,
  barPainter,
  cursor as cursorPainter,
  lineBox,
  lineOverMenu,
  linePainter,
  menuBox,
  menuPainter,
  placeBox,
  placePainter,
  screen,
} from './ui.ts';
import { CAMP, cartWheel, drawCamp, makeCamp } from './world.ts';

const names = {
  cat: [['Кот', 'The cat'], '#f0b060'],
  hero: [['Герой', 'The hero'], '#8cc0e8'],
  cook: [['Кто-то из палатки', 'Somebody in a tent'], '#a8c890'],
} as const;

export const film: SpokenFilm = {
  duration,
  aspect: 16 / 9,
  create(r) {
    const frame = new FilmFrame(r, screen);
    const captions = new Captions(frame);
    const fx = new Effects(r);
    const camp = makeCamp(r);
    const cat = makeCat(r);
    const hero = new Person(r, heroLook);
    const cook = new Person(r, cookLook);
    const pointer = r.texture(64, cursorPainter, { clamp: true });

    /** A wheel has had enough, and leaves through the camp. */
    function drawWheel(t: number): void {
      // Held between 0 and 4.2, so the wheel stands still before its moment and stays where it
      // fell afterwards. It waits 0.3, then rolls at 1.25, covering 4.875 in all.
      const since = clamp(t - moments.wheel, 0, 4.2);
      const [x, y, z] = cartWheel;
      const far = since < 0.3 ? 0 : (since - 0.3) * 1.25;
      const falls = rise(since, 3.2, 3.9);
      // Read from the last matrix to the first: the wheel rolls by distance over its radius of
      // 0.32, tips over, turns to its heading and moves there. The turn of 1.03 has to match the
      // direction (0.86, 0.52), or the wheel would skid sideways.
      const place = M4.chain(
        M4.translate(x + far * 0.86, lerp(y - 0.02, 0.05, falls), z + far * 0.52),
        M4.rotY(1.03),
        M4.rotZ(falls * 1.5),
        M4.rotX(far / 0.32),
      );
      r.draw(camp.wheel, place);
    }

    function drawWorld(now: Stage): void {
      const { t, kind } = now;
      drawCamp(r, camp, t);
      r.draw(camp.grass, null, { texture: camp.blades, blend: true });
      drawWheel(t);
      // In these two kinds of shot the hero is left out altogether, shadow included.
      const isHeroHere = kind !== 'cat' && kind !== 'tent';
      const acted = isHeroHere ? heroAt(t) : undefined;
      const listener = cookAt(t);
      // Called twice: throwShadows passes options for the shadow, and the plain call draws the
      // people themselves. Until 127 the cook is drawn but throws no shadow.
      const people = (options?: DrawOptions) => {
        if (acted) hero.draw(acted.m, acted.acting, options);
        if (t > 127 || !options) cook.draw(listener.m, listener.acting, options);
      };
      throwShadows(r, floorAt(0.008), { dir: now.sun.sunDir! }, people, 0.34);
      people();
    }

    function drawActor(now: Stage): void {
      const pose = solveCat(now.cat);
      // The cat's shadow lies at 0.01 and the people's at 0.008, so the two do not fight for the
      // same depth.
      throwShadows(r, floorAt(0.01), { dir: now.sun.sunDir! }, (options) => drawCatShadow(r, cat, pose, options), 0.36);
      const [from, to] = moments.bald;
      // The end is excluded: at exactly that time the fur and whiskers are back.
      const isBald = now.t >= from && now.t < to;
      const isChosen = now.t > 5.9 && now.t < 7.2;
      drawCat(r, cat, pose, { bald: isBald, noWhiskers: isBald, ...(isChosen && { outline: [1, 0.82, 0.35] }) });
    }

    function drawFires(camera: Camera, t: number): void {
      fx.begin(camera, t);
      // The index serves as seed, so the torches do not flicker in step.
      for (const [seed, [x, z]] of CAMP.torches.entries()) fx.fire([x, 1.5, z], 0.24, { seed });
      fx.smoke([-0.55, 0.62, -3.1], 0.22, { height: 1.6, dense: 0.25 });
      // The dust starts 3.9 after the wheel's moment, just when drawWheel has it flat on the
      // ground.
      fx.dust([-1.2, 0.05, -1.3], moments.wheel + 3.9, 0.5);
      fx.draw();
    }

    function drawScreen(now: Stage): void {
      const { ui, t } = now;
      captions.begin();
      // Boxes are given in the pixels of screen, while hud takes shares of its width and height.
      // The keys below carry the texts and states that change the painting, so a new line or menu
      // state gets a new key.
      const show = (
        key: string,
        box: { x: number; y: number; w: number; h: number },
        paint: Parameters<typeof captions.hud>[5],
        alpha = 1,
      ) =>
        captions.hud(
          key,
          box.x / screen.width,
          box.y / screen.height,
          box.w / screen.width,
          box.h / screen.height,
          paint,
          { alpha },
        );
      const awake = rise(t, 5.6, 6.4);
      show('skills 1', barBox, barPainter(1), awake);
      // Mirrors the first bar to the right edge with a margin of 12.
      show('skills 2', { ...barBox, x: screen.width - barBox.w - 12 }, barPainter(2), awake);
      const [place, about] = [
        inLanguage(['Привал «Три котла»', 'The Three Cauldrons Camp']),
        inLanguage(['Здесь безопасно. *Почти всем.*', 'You are safe here. *Most of you.*']),
      ];
      show(`place ${place}`, placeBox, placePainter(place, about), within(t, 0.9, 4.6, 0.6));
      const { line, who, options, gold, isChosen, cursor } = ui;
      if (line) {
        const [name, colour] = names[who as keyof typeof names];
        // When there are options to choose from, the line moves up to leave room for the menu.
        show(
          `line ${who} ${line}`,
          options ? { ...lineBox, y: lineOverMenu } : lineBox,
          linePainter(line, inLanguage(name), colour),
        );
      }
      if (options) show(`menu ${options.join()} ${gold} ${isChosen}`, menuBox, menuPainter(options, gold, isChosen));
      // The paw comes after the menu to lie over it. near and far repeat those of draw3D, and the
      // same state is solved again, so the paw lands exactly on the one in the world.
      if (now.cat.paw.k > 0) {
        // It reaches out of the world and onto the menu.
        frame.begin(now.sun, { ...now.camera, near: 0.04, far: 60 }, frame.main, true);
        drawPaw(r, cat, solveCat(now.cat));
      }
      // Goes back to flat drawing after the paw's 3D pass; the cursor comes last and covers the
      // paw as well.
      frame.overlay();
      frame.rect(cursor[0]! - 3, cursor[1]! - 3, 50, 50, { texture: pointer, blend: true, alpha: rise(t, 2.6, 3.4) });
    }

    /** The picture without what lies over it. */
    function draw3D(now: Stage): void {
      const { camera, sun, t, blur, focus } = now;
      const lens: Camera = {
        ...camera,
        near: 0.04,
        far: 60,
        grade: [1.07, 1, 0.95, 0.02],
        fx: { vignette: 0.34, grain: 0.018, time: t },
      };
      frame.begin(sun, lens);
      drawWorld(now);
      // With focus 0 the cat is drawn before the blur and softens with the world. Above 0 he is
      // drawn in a second pass after it and stays sharp, on top of the fires too.
      if (focus === 0) drawActor(now);
      drawFires(lens, t);
      if (blur > 0) frame.blur(blur);
      if (focus > 0) {
        frame.begin(sun, lens, frame.main, true);
        drawActor(now);
      }
    }

    return {
      // Draws seven moments spread over the film ahead of time, so that first-use costs fall here
      // and not during playback. It yields the share done after each, from 1/7 to 1.
      *warm() {
        const times = [3, 12, 23, 50, 86, 130, 155];
        for (const [at, t] of times.entries()) {
          draw3D(stage(t));
          yield (at + 1) / times.length;
        }
      },
      render(time) {
        const now = stage(time);
        frame.clear();
        draw3D(now);
        drawScreen(now);
        const { t } = now;
        // Whichever fade is stronger wins: the opening one is full at 0 and gone by 1.2, the
        // closing one is complete 0.1 before the end.
        const fade = Math.max(1 - ease(t / 1.2), rise(t, duration - 0.7, duration - 0.1));
        return { polys: frame.polys, shot: { scene: now.kind, cam: String(now.shot) }, fade };
      },
    };
  },
};
