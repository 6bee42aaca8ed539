/*
 * Shows the collected fish swimming in a tank, lets the player feed them and tells about the one
 * clicked. `enter` builds the swimmers from the save, `update` sinks the crumbs and then moves the
 * fish, and `click` either picks a fish or drops a crumb that `swim` will chase. `pixel` paints
 * the scene and `draw` adds the text and the button; both read the state without changing it.
 * Places are picture pixels, bounded by the tank's four edges.
 */
import { fillBox } from '#lib/canvas.ts';
import { clamp } from '#lib/numbers.ts';
import { FISH } from '../levels/fish.ts';
import { H, W } from '../rules/records.ts';
import { habits } from '../texts.ts';
import type { Action, Screen, UI } from '../ui.ts';
import { drawSprite } from '../view/renderer.ts';
import { DIM } from './look.ts';

interface Swimmer {
  id: (typeof FISH)[number]['id'];
  /**
   * Index in `FISH`, not in the shown list: it picks the name, the two pictures and the starting
   * place, so gaps in the collection shift nothing.
   */
  at: number;
  x: number;
  y: number;
  tx: number;
  ty: number;
  dir: 1 | -1;
  wait: number;
}
interface Crumb {
  x: number;
  y: number;
}
const [left, right, top, bottom] = [24, 296, 34, 168];
/** How fast each one is, how long it rests, and where it likes to be, from the surface to the gravel. */
const ways: Record<Swimmer['id'], readonly [speed: number, rest: number, depth: number, spread: number]> = {
  petal: [24, 1, 0.4, 0.5],
  comet: [70, 0, 0.35, 0.6],
  moor: [10, 4, 0.8, 0.2],
  bubble: [16, 2, 0.6, 0.3],
  pompom: [20, 2, 0.3, 0.3],
  common: [34, 0.6, 0.5, 0.9],
  fantail: [18, 1.4, 0.4, 0.5],
  lionhead: [22, 3, 0.7, 0.2],
  koi: [44, 7, 0.75, 0.1],
  veiltail: [12, 0.5, 0.25, 0.3],
  curled: [28, 0.2, 0.5, 1],
  globe: [9, 1, 0.95, 0.05],
};

/** The fish have habits, and whoever watches gets crumbs from whoever clicks. */
export class Aquarium implements Screen {
  private readonly ui: UI;
  private from = 'map';
  private fish: Swimmer[] = [];
  private crumbs: Crumb[] = [];
  private told: Swimmer | undefined;
  constructor(ui: UI) {
    this.ui = ui;
  }

  enter(back = 'map'): void {
    this.from = back;
    this.crumbs = [];
    this.told = undefined;
    this.fish = FISH.flatMap(({ id }, at) => {
      if (!this.ui.save.fish.includes(id)) return [];
      // The remainders scatter the fish without chance: number 3 starts at x 24 + 20 + 201 = 245
      // and y 34 + 20 + 23 = 77. The target is the starting place, so a fish first sits out its
      // wait.
      const [x, y] = [left + 20 + ((at * 67) % 220), top + 20 + ((at * 41) % 100)];
      return [{ id, at, x, y, tx: x, ty: y, dir: at % 2 ? 1 : -1, wait: at * 0.3 } as Swimmer];
    });
    this.ui.audio.play('night', 0.9);
  }

  update(dt: number): void {
    for (const crumb of this.crumbs) crumb.y = Math.min(bottom - 4, crumb.y + 14 * dt);
    for (const fish of this.fish) this.swim(fish, dt);
  }
  private swim(fish: Swimmer, dt: number): void {
    const [speed, rest, depth, spread] = ways[fish.id];
    // Only the oldest crumb is chased; the next becomes the goal once `shift` has removed it.
    const crumb = this.crumbs[0];
    // The large one lets the others eat first.
    if (crumb && fish.id !== 'koi') Object.assign(fish, { tx: crumb.x, ty: crumb.y, wait: 0 });
    const [dx, dy] = [fish.tx - fish.x, fish.ty - fish.y];
    const far = Math.hypot(dx, dy);
    // Arrived, near enough. Leaving here also keeps the divisions by `far` below away from zero.
    if (far < 4) {
      if (crumb && Math.hypot(crumb.x - fish.x, crumb.y - fish.y) < 5) this.crumbs.shift();
      fish.wait -= dt;
      if (fish.wait > 0) return;
      // The common one is the leader: one time in five another fish heads for where it is now, if
      // it is in the tank at all.
      const friend = fish.id === 'common' ? undefined : this.fish.find(({ id }) => id === 'common');
      const follows = friend && Math.random() < 0.2;
      fish.tx = follows ? friend.x : left + 14 + Math.random() * (right - left - 28);
      // Depth 0 gives 46 and depth 1 gives 154. The petal, at 0.4, centres on 89.2 and strays up
      // to 32.5 either way; the clamp keeps wide spreads such as the curled one's between 46 and
      // 158.
      const middle = top + 12 + (bottom - top - 26) * depth;
      fish.ty = clamp(follows ? friend.y : middle + (Math.random() - 0.5) * 130 * spread, top + 12, bottom - 10);
      fish.wait = rest * (0.5 + Math.random());
      return;
    }
    // The smaller of the two stops a fish at its target instead of past it.
    const step = Math.min(far, speed * dt * (crumb ? 2 : 1));
    fish.x += (dx / far) * step;
    fish.y += (dy / far) * step;
    // Within 3 pixels sideways the old direction stays, so a nearly vertical swim doesn't flip the
    // picture to and fro.
    if (Math.abs(dx) > 3) fish.dir = dx > 0 ? 1 : -1;
  }

  /**
   * A fish under the pointer goes before a crumb. Clicks up to 14 pixels above the water still
   * feed, but the crumb starts at least 2 below the surface; with 12 crumbs in the tank, more
   * clicks add none.
   */
  click(x: number, y: number): void {
    const fish = this.fish.find((one) => Math.abs(one.x - x) < 13 && Math.abs(one.y - y) < 9);
    if (fish) this.told = fish;
    else if (x > left && x < right && y > top - 14 && y < bottom && this.crumbs.length < 12)
      this.crumbs.push({ x, y: Math.max(y, top + 2) });
  }
  action(name: Action): void {
    if (name !== 'back' && name !== 'aqua') return;
    this.ui.audio.sfxPlay('back');
    this.ui.go(this.from);
  }

  pixel(g: CanvasRenderingContext2D): void {
    const { ui } = this;
    const { S, t } = { S: ui.S!, t: ui.t };
    fillBox(g, '#2c1c38', 0, 0, W, H);
    for (let x = 0; x < W; x += 20) fillBox(g, '#34223f', x, 0, 10, 190);
    fillBox(g, '#6a4228', 0, 178, W, 62);
    fillBox(g, '#8a5c38', 0, 178, W, 3);
    for (let x = 0; x < W; x += 53) fillBox(g, '#54331e', x, 181, 1, 59);
    // Glass, water, light that wanders.
    fillBox(g, '#1a1430', left - 6, top - 10, right - left + 12, bottom - top + 20);
    const water = g.createLinearGradient(0, top, 0, bottom);
    water.addColorStop(0, '#4ab0d8');
    water.addColorStop(1, '#1c4c90');
    g.fillStyle = water;
    g.fillRect(left, top, right - left, bottom - top);
    g.globalAlpha = 0.13;
    for (let ray = 0; ray < 5; ray++) {
      g.fillStyle = '#ffffff';
      g.beginPath();
      const x = left + 30 + ray * 52 + Math.sin(t * 0.4 + ray) * 12;
      for (const [px, py] of [
        [x, top],
        [x + 14, top],
        [x - 8, bottom],
        [x - 34, bottom],
      ] as const)
        g.lineTo(Math.max(left, px), py);
      g.fill();
    }
    g.globalAlpha = 1;
    for (let x = left; x < right; x += 3)
      fillBox(g, ['#c8a878', '#a88858', '#e0c898'][(x * 7) % 3]!, x, bottom - 6 + ((x * 5) % 3), 3, 8);
    this.plants(g, t);
    // A box under water: somebody insisted.
    drawSprite(g, S.props.boxes[1], 226, bottom - 3);
    for (const fish of this.fish.toSorted((one, other) => one.at - other.at)) {
      // Two pictures to a fish, changing faster the faster it swims: for the comet 3 + 70 / 12,
      // about 8.8 times a second.
      const picture = S.fish[fish.at * 2 + (Math.floor(t * (3 + ways[fish.id][0] / 12)) % 2)];
      if (picture) drawSprite(g, picture, fish.x, fish.y + 8 + Math.sin(t * 1.7 + fish.at) * 1.5, fish.dir);
    }
    for (const { x, y } of this.crumbs) fillBox(g, '#f0c080', Math.round(x), Math.round(y), 2, 2);
    for (let bubble = 0; bubble < 9; bubble++) {
      const up = (t * (16 + bubble) + bubble * 31) % (bottom - top - 8);
      fillBox(
        g,
        '#d8f6ff',
        58 + (bubble % 3) * 5 + Math.round(Math.sin(up / 6 + bubble) * 2),
        bottom - 8 - Math.round(up),
        1 + (bubble % 2),
        1 + (bubble % 2),
      );
    }
    fillBox(g, 'rgba(255,255,255,0.5)', left, top, right - left, 1);
    fillBox(g, 'rgba(255,255,255,0.14)', left + 5, top + 6, 3, 90);
    // He sits before it, his tail tells what he thinks.
    const nearest = this.fish.toSorted((one, other) => other.y - one.y)[0];
    const x = clamp(nearest ? nearest.x : 160, 60, 260);
    drawSprite(g, S.cats[ui.renderer!.skin].up[Math.floor(t * 1.4) % 3]!, x, 200, 2, 2);
  }
  private plants(g: CanvasRenderingContext2D, t: number): void {
    for (const [x, high, colour] of [
      [44, 70, '#2e9a58'],
      [52, 48, '#48b868'],
      [150, 40, '#8a4a9a'],
      [258, 84, '#2e9a58'],
      [268, 60, '#48b868'],
      [276, 38, '#b85a7a'],
    ] as const)
      for (let row = 0; row < high; row += 2) {
        // The sway grows with height: none at the root, about 5 pixels at the top of the stalk
        // that is 84 high.
        const sway = Math.round(Math.sin(t * 1.2 + row / 14 + x) * (row / 16));
        fillBox(g, colour, x + sway, bottom - 6 - row, 3, 2);
        if (row % 8 === 0) fillBox(g, colour, x + sway + (row % 16 ? 3 : -3), bottom - 8 - row, 3, 2);
      }
  }

  draw(pen: CanvasRenderingContext2D): void {
    const { ui, told } = this;
    ui.text(pen, `Аквариум: ${this.fish.length} из 12`, 160, 8, { align: 'center', color: '#fff0d0' });
    const line = told
      ? `${FISH[told.at]!.name}. ${habits[told.id]}`
      : this.fish.length
        ? 'Щёлкните: рыбу представят, воду накормят'
        : 'Вода ждёт. Он тоже.';
    ui.text(pen, line, 160, 204, { align: 'center', color: told ? '#ffe0a8' : DIM });
    ui.button(120, 219, 80, 'Назад', () => this.action('back'), true);
  }
}
