/*
 * Shows the opening screen: a cat running through the four lands with a menu on top. update only
 * moves way forward, and pixel works out the land, the dust, the ground and the cat's hop from it.
 * draw makes its buttons anew each time from page and from what has been played, and their acts
 * turn the page or lead to another screen.
 */
import { H } from '../rules/records.ts';
import type { Screen, UI } from '../ui.ts';
import { themes } from '../view/assets.ts';
import { drawSprite, frameOf } from '../view/renderer.ts';
import { groundStrip } from './look.ts';
import { drawKeys, volumeButtons } from './panels.ts';

/** A cat who cannot stop, through all four lands. */
export class Title implements Screen {
  private readonly ui: UI;
  private way = 90;
  private page: 'menu' | 'keys' | 'sound' = 'menu';
  constructor(ui: UI) {
    this.ui = ui;
  }

  enter(): void {
    this.page = 'menu';
    this.ui.audio.play('day');
  }
  update(dt: number): void {
    this.way += dt * 70;
  }
  private get theme() {
    // 70 a second and 1400 to a land make 20 seconds each; at a way of 3000 it is the third,
    // 'site'.
    return themes[Math.floor(this.way / 1400) % themes.length]!;
  }

  pixel(g: CanvasRenderingContext2D): void {
    const { ui, way, theme } = this;
    const renderer = ui.renderer!;
    renderer.drawBackground(ui.t, way, 0, theme, g, 0);
    groundStrip(ui, g, theme, way, H - 40, 0, 320);
    // Each land begins behind a curtain of its own dust.
    const fresh = (way % 1400) / 60;
    // The dust lasts 60 of way, under a second. The first way is 90, so the title itself opens
    // without it.
    if (fresh < 1) {
      g.fillStyle = `rgba(18,10,32,${1 - fresh})`;
      g.fillRect(0, 0, 320, H);
    }
    const frame = Math.floor(ui.t * 11);
    // The third power keeps him flat on the ground for long and makes a short leap of up to 30;
    // the lower half of the wave is no leap.
    const hop = Math.max(0, Math.sin(way / 90)) ** 3 * 30;
    drawSprite(g, frameOf(ui.S!.cats[renderer.skin], 1, hop > 2 ? 1 : frame), 150, H - 39 - hop);
    if (ui.S!.wolf)
      for (const dog of [0, 1])
        drawSprite(g, frameOf(ui.S!.dog, 1, frame + dog), 40 - dog * 26 + Math.sin(ui.t * 2 + dog) * 5, H - 39);
  }

  draw(pen: CanvasRenderingContext2D): void {
    const { ui, page } = this;
    ui.text(pen, 'QUILLON', 160, 26, {
      size: 40,
      align: 'center',
      color: '#ffb04a',
      shadowColor: '#5a2410',
      outline: true,
    });
    ui.text(pen, 'кот, которого не остановить', 160, 70, { align: 'center', color: '#fff0d0' });
    if (page === 'menu') {
      const { walks } = ui;
      const isOnTheWay = walks.bookmark.isThere;
      const toMap = () => ui.go('map');
      // A row for the map is added only beside a kept walk; after a win the first row leads there
      // itself.
      const rows: [name: string, act: () => void][] = [
        isOnTheWay
          ? ['Гулять дальше', () => walks.goOn()]
          : ui.save.won.length > 0
            ? ['Гулять дальше', toMap]
            : ['Выйти за дверь', () => walks.begin('fence')],
        ...(isOnTheWay ? [['На карту', toMap] as [string, () => void]] : []),
        ['Аквариум', () => ui.go('aquarium', 'title')],
        ['Что умеют лапы', () => this.turn('keys')],
        ['Звук', () => this.turn('sound')],
      ];
      for (const [at, [name, act]] of rows.entries()) ui.button(110, 92 + at * 19, 100, name, act, at === 0);
      return;
    }
    if (page === 'keys') drawKeys(ui, pen, 84);
    else volumeButtons(ui, 90, 100, 140);
    ui.button(110, page === 'keys' ? 191 : 142, 100, 'Назад', () => this.turn('menu'), true);
  }
  private turn(page: Title['page']): void {
    this.page = page;
  }
  action(name: string): void {
    if (name === 'back' && this.page !== 'menu') this.turn('menu');
  }
  help(): void {
    this.turn('keys');
  }
}
