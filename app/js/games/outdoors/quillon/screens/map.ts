/*
 * Lets the player walk a cat between the open levels, enter one, change the skin or leave for
 * other screens. `enter` puts the cat at the saved level; `move` and `click` choose a new one
 * through `goTo`, which changes `cur` at once while `update` lets cat and camera catch up. Keys
 * and buttons meet in `action`. `pixel` paints lands, levels and cat with the camera's shift,
 * `draw` the panel and buttons without it.
 */
import { clamp } from '#lib/numbers.ts';
import { FISH } from '../levels/fish.ts';
import { levels } from '../levels/levels.ts';
import { H, type LevelDef, W } from '../rules/records.ts';
import { openLevels, skinsOf } from '../save.ts';
import type { Action, Screen, UI } from '../ui.ts';
import { skins, themes } from '../view/assets.ts';
import { drawSprite, frameOf } from '../view/renderer.ts';
import { DIM, groundStrip } from './look.ts';

const wide = W * themes.length;
/** Heights of the five places of a land: on the ground or on a ledge. */
const heights = [176, 148, 176, 136, 176];

export class WorldMap implements Screen {
  readonly levels = levels;
  /**
   * Index in `levels`, not in the list of open ones.
   */
  cur = 0;
  cat = { x: 0, y: 0, tx: 0, ty: 0, dir: 1, walking: false };
  camX = 0;
  toastT = 0;
  private notice = '';
  /** Where milk is waiting. */
  private bowls = new Set<string>();
  private readonly ui: UI;
  constructor(ui: UI) {
    this.ui = ui;
  }

  get open(): LevelDef[] {
    return openLevels(this.ui.save);
  }
  levelIndex(id: string): number {
    return levels.findIndex((level) => level.id === id);
  }
  /**
   * Five levels to a land, and a land is one picture wide. Index 7 gives x 36 + 320 + 2 × 62 = 480
   * and the third height, 176.
   */
  nodePos(level: LevelDef): { x: number; y: number } {
    const at = this.levelIndex(level.id);
    return { x: 36 + Math.floor(at / 5) * W + (at % 5) * 62, y: heights[at % 5]! };
  }

  enter(): void {
    const { open, ui } = this;
    // A saved level that isn't open gives way to the first, which is open in any save.
    const level = open.find(({ id }) => id === ui.save.at) ?? open[0]!;
    this.cur = this.levelIndex(level.id);
    const { x, y } = this.nodePos(level);
    Object.assign(this.cat, { x, y, tx: x, ty: y, walking: false });
    this.camX = clamp(x - 160, 0, wide - W);
    this.bowls = ui.walks.levels;
    ui.audio.play(at(level) < 2 ? 'day' : 'night');
  }

  private goTo(level: LevelDef): void {
    const { cat } = this;
    this.cur = this.levelIndex(level.id);
    const { x, y } = this.nodePos(level);
    Object.assign(cat, { tx: x, ty: y, dir: x >= cat.x ? 1 : -1, walking: true });
  }
  /**
   * Steps through the open list, so closed levels are passed over: with indexes 0, 1, 4 and 5
   * open, right from 1 leads to 4. At either end the clamp finds the same level again and nothing
   * happens, not even the sound.
   */
  move(d: -1 | 1): void {
    const { open } = this;
    const now = open.findIndex((level) => this.levelIndex(level.id) === this.cur);
    const next = open[clamp(now + d, 0, open.length - 1)];
    if (!next || this.levelIndex(next.id) === this.cur) return;
    this.goTo(next);
    this.ui.audio.sfxPlay('select');
  }
  play(): void {
    const level = levels[this.cur]!;
    // Kept before entering, so that `enter` can find this level again on the way back.
    this.ui.keep({ at: level.id });
    this.ui.audio.sfxPlay('start');
    this.ui.walks.enter(level.id);
  }
  cycleSkin(): void {
    const { ui } = this;
    const own = skinsOf(ui.save);
    // A worn skin that isn't among the owned gives −1 + 1 = 0, the first; the remainder leads from
    // the last back to it.
    const next = own[(own.findIndex(({ id }) => id === ui.renderer!.skin) + 1) % own.length]!;
    ui.renderer!.skin = next.id;
    ui.keep({ skin: next.id });
    ui.audio.sfxPlay('meow');
    const later = skins.find(({ fish }) => fish > ui.save.fish.length);
    this.say(later ? `${next.name}. Ещё одна шуба: рыб ${later.fish}` : next.name);
  }
  private say(text: string): void {
    this.notice = text;
    this.toastT = 2.4;
  }

  update(dt: number): void {
    const { cat } = this;
    const [dx, dy] = [cat.tx - cat.x, cat.ty - cat.y];
    const far = Math.hypot(dx, dy);
    const step = 190 * dt;
    // Snaps when the rest is within one step, 3.2 pixels at 60 frames a second, so the cat can't
    // run past. A distance of 0 ends here too and never reaches the divisions.
    if (far <= Math.max(0.5, step)) Object.assign(cat, { x: cat.tx, y: cat.ty, walking: false });
    else {
      cat.x += (dx / far) * step;
      cat.y += (dy / far) * step;
    }
    // Covers a share of the remaining way, so the camera slows as it nears. The 1 caps that share
    // in frames longer than a quarter of a second, which would otherwise overshoot.
    this.camX += (clamp(cat.x - 160, 0, wide - W) - this.camX) * Math.min(1, 4 * dt);
    this.toastT = Math.max(0, this.toastT - dt);
  }

  action(name: Action): void {
    const { ui } = this;
    if (name === 'left' || name === 'up') this.move(-1);
    else if (name === 'right' || name === 'down') this.move(1);
    else if (name === 'confirm' || name === 'jump') this.play();
    else if (name === 'cats') this.cycleSkin();
    else if (name === 'aqua') ui.go('aquarium', 'map');
    else {
      ui.audio.sfxPlay('back');
      ui.go('title');
    }
  }
  /**
   * The click is in picture pixels, the node in map pixels, hence `camX`. A hit on another level
   * sends the cat there, one on the chosen level enters it, even while the cat is still walking.
   */
  click(x: number, y: number): void {
    const hit = this.open.find((level) => {
      const node = this.nodePos(level);
      return Math.abs(x + this.camX - node.x) < 12 && Math.abs(y - (node.y - 4)) < 12;
    });
    if (!hit) return;
    if (this.levelIndex(hit.id) === this.cur) this.play();
    else this.goTo(hit);
  }
  help(): void {
    this.say('Стрелки — идти, Enter — войти');
  }

  pixel(g: CanvasRenderingContext2D): void {
    const { ui, cat } = this;
    const renderer = ui.renderer!;
    const camX = Math.round(this.camX);
    const open = this.open;
    for (const [index, theme] of themes.entries()) {
      const left = index * W - camX;
      if (left <= -W || left >= W) continue;
      g.save();
      g.beginPath();
      g.rect(left, 0, W, H);
      g.clip();
      renderer.drawBackground(ui.t, camX, 0, theme, g, 0);
      groundStrip(ui, g, theme, camX, 184, Math.max(0, left), Math.min(W, W + left) - Math.max(0, left) || W);
      g.restore();
    }
    g.save();
    g.translate(-camX, 0);
    for (const [index, level] of levels.entries()) {
      const { x, y } = this.nodePos(level);
      // A margin of 60 is enough for the trail as well: neighbours are at most 72 apart, and the
      // last dot stands at five sixths of that, 60 from its level.
      if (x < camX - 60 || x > camX + W + 60) continue;
      const isOpen = open.includes(level);
      const sheet = ui.S!.tiles[level.theme];
      if (y < 176)
        for (const column of [0, 2]) g.drawImage(sheet, column * 16, 64, 16, 16, x - 16 + column * 8, y + 8, 16, 16);
      const next = levels[index + 1];
      if (next) {
        const to = this.nodePos(next);
        for (let dot = 1; dot < 6; dot++) {
          g.fillStyle = open.includes(next) ? '#ffffff' : 'rgba(20,12,36,0.55)';
          g.fillRect(Math.round(x + ((to.x - x) * dot) / 6) - 1, Math.round(y + ((to.y - y) * dot) / 6) + 2, 2, 2);
        }
      }
      const isWon = ui.save.won.includes(level.id);
      g.fillStyle = '#1d1230';
      g.fillRect(x - 7, y + 1, 14, 7);
      g.fillStyle = isWon ? '#ffd34a' : isOpen ? '#41f2ff' : '#5a5070';
      g.fillRect(x - 6, y + 2, 12, 5);
      g.fillStyle = 'rgba(255,255,255,0.6)';
      g.fillRect(x - 6, y + 2, 12, 1);
      if (this.bowls.has(level.id)) g.drawImage(ui.S!.props.milk, x + 9, y);
      const fish = FISH.findIndex(({ id }) => id === level.fish);
      const picture = ui.S!.fish[fish * 2 + (Math.floor(ui.t * 3) % 2)];
      // A level without a fish gives index −1 and no picture. Past this test `level.fish` is sure
      // to be set.
      if (fish >= 0 && picture) {
        g.globalAlpha = ui.save.fish.includes(level.fish!) ? 1 : 0.25;
        g.drawImage(picture, x - 12, y - 40 + Math.round(Math.sin(ui.t * 2 + index) * 2));
        g.globalAlpha = 1;
      }
    }
    const frames = ui.S!.cats[renderer.skin];
    const sits = frames.down[ui.t % 3 < 0.15 ? 1 : Math.floor(ui.t) % 2 ? 0 : 2]!;
    drawSprite(g, cat.walking ? frameOf(frames, cat.dir, Math.floor(ui.t * 11)) : sits, cat.x, cat.y + 3);
    g.restore();
  }

  draw(pen: CanvasRenderingContext2D): void {
    const { ui } = this;
    const level = levels[this.cur]!;
    ui.panel(pen, 6, 5, 308, 27);
    ui.text(pen, `${this.cur + 1}. ${level.name}`, 12, 10, { color: '#ffe0a8' });
    const coins = ui.save.coins[level.id] ?? 0;
    const fish = level.fish
      ? ui.save.fish.includes(level.fish)
        ? 'рыба дома'
        : 'где-то здесь рыба'
      : 'рыбы нет, есть погоня';
    const about = level.id.endsWith('van') ? 'пахнет фургоном' : fish;
    ui.text(pen, coins ? `${about} · монет ${coins}` : about, 12, 20, { color: DIM });
    ui.text(pen, `${ui.save.fish.length}/12`, 308, 10, { align: 'right', color: '#41f2ff' });
    for (const [at, [name, action]] of (
      [
        ['Войти', 'confirm'],
        ['Аквариум', 'aqua'],
        ['Шуба', 'cats'],
        ['Назад', 'back'],
      ] as const
    ).entries())
      ui.blocks.button(8 + at * 77, 220, 73, 15, name, name, { act: () => this.action(action) });
    if (this.toastT > 0) ui.text(pen, this.notice, 160, 46, { align: 'center', shadowColor: '#2a1430', outline: true });
  }
}
/**
 * The first two themes get the day's music. This constant is set when the module has run to its
 * end, so `enter` must not be called before that.
 */
const at = (level: LevelDef): number => themes.indexOf(level.theme);
