/*
 * Shows the effects, captions and picture filters one after another over the same small scene, a
 * second for each. The whole second of `t` is the key into two tables: 0 to 11 add effects to the
 * scene, 12 to 26 work on the finished picture or write over it. Seconds without an entry show the
 * bare scene. Every frame is drawn from `t` alone in a fixed order: scene, effects, then what goes
 * over them.
 */
import { project } from '#lib/gpu/camera.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Renderer } from '#lib/gpu/renderer.ts';
import { Captions } from '../captions.ts';
import { FilmFrame, hueMatrix } from '../frame.ts';
import { Effects } from '../sprites.ts';

export const film = {
  duration: 40,
  aspect: 16 / 9,
  create(r: Renderer) {
    const frame = new FilmFrame(r);
    const captions = new Captions(frame);
    const fx = new Effects(r);
    const floor = r.build((b) => b.box(30, 0.1, 30, 0x5a5650));
    // Stands on its base, so its top is at 1.2, where the small fire burns; the bubble points 0.05
    // above it.
    const box = r.build((b) => b.box(0.6, 1.2, 0.6, 0xb0603a, { base: true }));
    const ball = r.build((b) => b.ellipsoid(0.4, 0.4, 0.4, 20, 12, 0xe0a890));
    const camera = { eye: [0, 1.6, 5], at: [0, 1.1, 0], fov: 45 };
    const light = {
      sunDir: [-0.5, -1, -0.6],
      sunColor: [0.9, 0.85, 0.75],
      ambTop: [0.3, 0.33, 0.42],
      ambBottom: [0.18, 0.16, 0.16],
      clear: [0.16, 0.19, 0.27],
      points: [{ pos: [0, 1, 1], color: [1.4, 0.7, 0.3], radius: 4 }],
    };
    // Shadows are laid on the floor before the things themselves. Box and ball have the same
    // matrices in both passes; move one in both, or its shadow stays behind.
    const world = (t: number) => {
      frame.begin(light, camera);
      r.draw(floor, M4.translate(0, -0.05, 0));
      throwShadows(r, floorAt(0), { dir: light.sunDir }, (o) => {
        r.draw(box, M4.translate(1.6, 0, -0.5), o);
        r.draw(ball, M4.translate(-1.6, 0.4, -0.3), o);
      });
      r.draw(box, M4.translate(1.6, 0, -0.5));
      r.draw(ball, M4.translate(-1.6, 0.4, -0.3));
      void t;
    };
    // These run between `fx.begin` and `fx.draw`, and times given to them are on the film's clock,
    // not counted from their own second.
    const effects: Record<number, (t: number) => void> = {
      0: () => {
        fx.fire([0, 0, 0]);
        fx.smoke([0, 1, 0], 0.6);
        fx.fire([1.6, 1.2, -0.5], 0.14);
      },
      1: () => fx.smoke([0, 0, 0], 1, { dense: 0.7 }),
      2: (t) => {
        fx.sparks([0, 1, 0], 2.1);
        fx.sparkling([-1.6, 0.8, -0.3], 0.3);
        void t;
      },
      3: () => fx.rain({ strength: 0.9 }),
      4: () => fx.snow(),
      5: () => fx.confetti([0, 0, 0], 2.5),
      6: () => fx.confetti([0, 0.3, 0], 5.2, { shot: true }),
      7: () =>
        fx.debris([0, 1, 0], 7, {
          colours: [
            [0.6, 0.45, 0.3],
            [0.75, 0.6, 0.42],
          ],
        }),
      8: () => fx.dust([0, 0, 0.5], 8, 0.8),
      // Three seconds share one blast that starts at 9, so they show it at three ages: at 10.5 it
      // is 1.5 seconds old.
      9: () => fx.blast([0, 0.4, -2], 9),
      10: () => fx.blast([0, 0.4, -2], 9),
      11: () => fx.blast([0, 0.4, -2], 9),
    };
    const over: Record<number, (t: number) => void> = {
      12: () => captions.begin().subtitle('Кто выпил мой утренний кофе? И почему в кружке лежит чужая записка?'),
      13: () => captions.begin().title('ТЕМ ВРЕМЕНЕМ', 1),
      14: () => captions.begin().strip('ЛЕВ', 'гитара, падения', 1),
      // Bubbles live in the picture, so the point in the scene goes through the same camera that
      // drew it.
      15: () => captions.begin().bubble('Ой! Это был мой любимый куб.', project(camera, [1.6, 1.25, -0.5])),
      16: () =>
        captions.begin().bubble('Интересно, заметит ли он...', project(camera, [-1.6, 0.85, -0.3]), { thought: true }),
      // Four messages are from earlier seconds and are there at once; the last comes at 17.1,
      // while one watches.
      17: (t) =>
        captions.begin().chat(
          [
            { at: 1, who: 'Зоя: ', text: 'он опять горит' },
            { at: 2, who: 'kot99: ', text: 'это спецэффект', colour: '#ffb0a0' },
            { at: 3, text: 'Марк вошёл в комнату', colour: '#aaa' },
            { at: 4, who: 'Марк: ', text: 'а можно погромче и подлиннее, чтобы строка сломалась' },
            { at: 17.1, who: 'Зоя: ', text: 'нет' },
          ],
          t,
        ),
      // The pen's sizes are shares of the panel's `w` and `h`, so the clock keeps its place at any
      // resolution. The bar joins the same captions, hence no second `begin`.
      18: () => {
        captions.begin().hud('a', 0.7, 0.04, 0.27, 0.16, (pen, w, h) => {
          pen.fillStyle = '#0a2a18';
          pen.fillRect(0, 0, w, h);
          pen.fillStyle = '#7dffa0';
          pen.font = `${h * 0.5}px monospace`;
          pen.fillText('00:12:07', w * 0.06, h * 0.68);
        });
        captions.bar(0.04, 0.05, 0.3, 0.05, 0.7);
      },
      // Credits count from their own start: 19 becomes 0.5, so that they are already under way.
      19: (t) =>
        captions.begin().credits(
          [
            { title: 'режиссёр', names: ['Степан Куб'] },
            { title: 'в ролях', names: ['Шар', 'Куб', 'Пол'] },
          ],
          t - 18.5,
          4,
        ),
      20: (t) =>
        captions.begin().roll(
          [
            { title: 'режиссёр', names: ['Степан Куб'] },
            { title: 'в ролях', names: ['Шар', 'Куб', 'Пол'] },
            { title: 'звук', names: ['Тишина', 'Эхо'] },
          ],
          t - 18,
          5,
        ),
      // From here on the entries change the picture itself, which is why they must come after
      // `fx.draw`.
      21: () => frame.blur(1),
      22: () => frame.blur(0.1, { share: 0.2, taps: [[0, 0]], zoom: 1.3 }),
      23: () => frame.recolour({ colorM: hueMatrix(140, 1.2) }),
      24: () => frame.bloom({ strength: 2.5, gain: 1.9, add: -0.68 }),
      // The box shrinks to a quarter, 0.15 by 0.3 by 0.15, to be of a size for hands.
      25: () =>
        frame.hands(light, camera, () =>
          r.draw(box, M4.chain(M4.translate(0.3, -0.4, -0.9), M4.rotX(-1.1), M4.scale(0.25))),
        ),
      // The first rectangle is the shape, the second fills the picture but shows only within it:
      // from 0.3 to 0.6 across.
      26: () => {
        frame.overlay();
        r.inside(
          () => frame.rect(0.3, 0.2, 0.3, 0.5, { flat: [1, 1, 1, 1] }),
          () => frame.rect(0, 0, 1, 1, { flat: [0.2, 0.6, 1, 0.5], blend: true }),
        );
      },
    };
    return {
      render(t: number) {
        frame.clear();
        world(t);
        fx.begin(camera, t);
        effects[Math.floor(t)]?.(t);
        fx.draw();
        over[Math.floor(t)]?.(t);
        return { polys: frame.polys };
      },
    };
  },
};
