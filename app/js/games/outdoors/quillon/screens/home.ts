/*
 * Shows a room with an armchair and a text told one line at a time. `enter` starts at the first
 * line, `update` counts the seconds since the line appeared, and `draw` uses them to fade it in;
 * its button moves on to the next line and, at the last, leaves for the map. `pixel` paints the
 * room from back to front, with helpers for window, tank and chair, and reads the save for the
 * fish that were found.
 */
import { fillBox, filler } from '#lib/canvas.ts';
import { FISH } from '../levels/fish.ts';
import { H, W } from '../rules/records.ts';
import { homecoming, lastWord } from '../texts.ts';
import type { Action, Screen, UI } from '../ui.ts';
import { drawSprite } from '../view/renderer.ts';
import { DIM } from './look.ts';

type Pen = CanvasRenderingContext2D;
const floor = 172;
const pane = { x: 178, y: 26, width: 116, height: 74 };
const tank = { x: 186, y: 118, width: 116, height: 42 };

/** Behind the last door: the armchair, and who came along. */
export class Home implements Screen {
  private readonly ui: UI;
  private line = 0;
  private since = 0;
  constructor(ui: UI) {
    this.ui = ui;
  }

  enter(): void {
    Object.assign(this, { line: 0, since: 0 });
    this.ui.audio.play('night', 0.85);
  }
  update(dt: number): void {
    this.since += dt;
  }
  /**
   * Built anew at each reading, since the last line depends on how many fish are still missing: 0
   * when the save has as many as `FISH`.
   */
  private get lines(): readonly string[] {
    return [...homecoming, lastWord(FISH.length - this.ui.save.fish.length)];
  }
  private get isLast(): boolean {
    return this.line === this.lines.length - 1;
  }
  action(name: Action): void {
    if (name === 'back') this.ui.go('map');
  }

  pixel(g: Pen): void {
    const { ui } = this;
    const { t } = ui;
    const S = ui.S!;
    const box = filler(g);
    box('#43284a', 0, 0, W, H);
    for (let x = 0; x < W; x += 16) {
      box('#4c2f53', x, 0, 7, floor);
      for (let y = 10 + (x % 32 ? 12 : 0); y < floor; y += 24) box('#5d3c62', x + 2, y, 3, 3);
    }
    box('#2c1830', 0, floor - 5, W, 5);
    box('#6a4030', 0, floor, W, H - floor);
    for (let y = floor + 9; y < H; y += 11) box('#54301f', 0, y, W, 1);
    this.window(g, t);
    // A rug, a lamp, the fish on their chest
    box('#8a3a58', 24, 186, 172, 10);
    box('#a85070', 30, 187, 160, 8);
    for (let x = 36; x < 186; x += 12) box('#e0a868', x, 190, 5, 2);
    box('#2c1830', 155, 78, 2, 106);
    box('#2c1830', 147, 183, 18, 3);
    box('#f0b860', 143, 62, 26, 16);
    box('#ffe0a0', 147, 64, 18, 12);
    this.tank(g, t);
    this.chair(g);
    // The glow lies over what is painted so far; bowl and cats come later and stay untinted. The
    // circle of 130 around 156, 74 reaches x 286 and y 204, within the filled rectangle.
    const light = g.createRadialGradient(156, 74, 8, 156, 74, 130);
    light.addColorStop(0, 'rgba(255,214,140,0.4)');
    light.addColorStop(1, 'rgba(255,214,140,0)');
    g.fillStyle = light;
    g.fillRect(20, 0, 280, 204);
    // The bowl is full, and somebody has found it already.
    drawSprite(g, S.props.milk, 172, 196, 2, 2);
    const own = ui.renderer!.skin;
    // True for 0.2 of every 4 units: the player's own cat shows picture 1 for 0.2 seconds in 4,
    // the guest, at speed 1.3, about every 3.1 seconds.
    const breath = (speed: number, at: number) => (t * speed + at) % 4 < 0.2;
    drawSprite(g, S.cats[own].down[breath(1, 0) ? 1 : Math.floor(t) % 2 ? 0 : 2]!, 80, 158, 2, 2);
    const guests = (['orange', 'white', 'black'] as const).filter((skin) => skin !== own);
    drawSprite(g, S.cats[guests[0]!].down[breath(1.3, 2) ? 1 : 0]!, 212, pane.y + pane.height + 1);
    drawSprite(g, S.cats[guests[1]!].left[0]!, 206, 200, 2, 2);
  }
  private window(g: Pen, t: number): void {
    const { ui } = this;
    const S = ui.S!;
    const { x, y, width, height } = pane;
    fillBox(g, '#2c1830', x - 5, y - 5, width + 10, height + 10);
    fillBox(g, '#8a5c40', x - 4, y - 4, width + 8, height + 8);
    g.save();
    g.beginPath();
    g.rect(x, y, width, height);
    g.clip();
    // The backdrop is shifted so that another part of it shows through the pane, and the shift is
    // undone before the dogs, whose places are picture pixels. The clip holds for both until
    // `restore`.
    g.translate(30, -104);
    ui.renderer!.drawBackground(t, 0, 0, 'neon', g, 0);
    g.translate(-30, 104);
    // They have arrived as well, and wait for the door.
    for (const [at, place] of [248, 272].entries())
      drawSprite(
        g,
        S.dog.down[Math.floor(t * 2 + at) % 3]!,
        place,
        y + height + 9 - Math.max(0, Math.sin(t * 3 + at * 2)) * 3,
      );
    g.restore();
    fillBox(g, '#8a5c40', x + width / 2 - 1, y, 2, height);
    fillBox(g, '#b07a54', x - 9, y + height + 1, width + 18, 4);
    for (const side of [x - 12, x + width - 2]) {
      fillBox(g, '#b8445a', side, y - 8, 14, height + 4);
      for (let fold = 2; fold < 14; fold += 4) fillBox(g, '#8a2c48', side + fold, y - 8, 1, height + 4);
    }
  }
  private tank(g: Pen, t: number): void {
    const { ui } = this;
    const { x, y, width, height } = tank;
    const box = filler(g);
    box('#54301f', x - 6, y + height, width + 12, 26);
    box('#7a4a30', x - 6, y + height, width + 12, 3);
    for (const side of [x + 4, x + width / 2 + 4]) box('#64391f', side, y + height + 7, width / 2 - 8, 13);
    box('#1a1430', x - 2, y - 2, width + 4, height + 3);
    box('#2f7cb4', x, y, width, height);
    box('#8adcf4', x, y, width, 1);
    box('#c8a878', x, y + height - 3, width, 3);
    // Going through all of `FISH` and skipping the missing ones keeps `at` matched to the picture
    // pair and gives a fish the same path whatever else was found.
    for (const [at, { id }] of FISH.entries()) {
      const picture = ui.S!.fish[at * 2 + (Math.floor(t * 4 + at) % 2)];
      if (!picture || !ui.save.fish.includes(id)) continue;
      const way = t * (0.25 + at * 0.03) + at * 1.7;
      // The place is a sine, so its cosine tells the direction: positive means moving right. The
      // swing is 45 pixels either way of the middle, x 199 to 289.
      const side = Math.cos(way) > 0 ? 1 : -1;
      drawSprite(g, picture, x + width / 2 + Math.sin(way) * (width / 2 - 13), y + 14 + ((at * 11) % 25), side);
    }
  }
  private chair(g: Pen): void {
    const box = filler(g);
    box('#3a1420', 36, 92, 88, 100);
    box('#b84a3c', 38, 94, 84, 92);
    box('#d0644c', 44, 98, 72, 54);
    for (const x of [60, 80, 100]) for (const y of [110, 130]) box('#9a3830', x - 1, y, 3, 3);
    box('#e07a58', 42, 152, 76, 16);
    box('#9a3830', 42, 168, 76, 18);
    for (const x of [30, 112]) {
      box('#3a1420', x, 136, 18, 56);
      box('#c8543f', x + 2, 138, 14, 50);
      box('#e07a58', x + 2, 138, 14, 5);
    }
  }

  draw(pen: Pen): void {
    const { ui, lines, line, isLast } = this;
    // Panel and text are full after a third of a second; setting 1 again below keeps the button
    // from fading along.
    pen.globalAlpha = Math.min(1, this.since * 3);
    ui.panel(pen, 14, 199, 292, 18, { edge: '#5a4a80', inner: false });
    ui.text(pen, lines[line]!, 160, 204, { align: 'center', color: '#fff0d0' });
    pen.globalAlpha = 1;
    if (isLast) {
      const coins = Object.values(ui.save.coins).reduce((sum, count) => sum + count, 0);
      ui.text(pen, `рыб ${ui.save.fish.length} из ${FISH.length} · монет ${coins}`, 160, 8, {
        align: 'center',
        color: DIM,
      });
    }
    ui.button(
      110,
      220,
      100,
      isLast ? 'На карту' : 'Дальше',
      () => {
        // `line` is the one that was drawn, so a second click on the same button can't skip a
        // line.
        if (isLast) ui.go('map');
        else Object.assign(this, { line: line + 1, since: 0 });
      },
      true,
    );
  }
}
