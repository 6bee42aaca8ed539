/*
 * Lets the player ride one race and paints it. Keys leave behind a steering state, and frame turns
 * that state and the elapsed time into small steps of the race, then draws the whole picture anew
 * from what the race holds. Sounds come from comparing the race before and after those steps. The
 * race itself lives in the game, so this screen keeps just its own clock, the held keys and the
 * last gear message. Leaving goes through exit, which settles the race with the rules and passes
 * the events on, while destroy merely clears the page.
 */
import { endSkimrace } from '../rules/outcomes.ts';
import { type SkimRace, trackLength } from '../rules/skimrace.ts';
import type { UI } from '../ui.ts';
import { button, make } from './parts.ts';

const help = 'A/D или ←/→ — руль · Пробел/W — переключить передачу в зелёной зоне · синие стрелки — ускорители';
/**
 * How far in front of the player things are drawn, in the units of race.at. Road, hurdles, rivals
 * and finish line share this limit, so nothing hangs in the air beyond the last piece of road.
 */
const ahead = 190;

export class SkimraceScreen {
  private readonly ui: UI;
  private left = false;
  private right = false;
  /**
   * Set by both exit and destroy; from then on frame stands still and exit does nothing.
   */
  private hasLeft = false;
  private t = 0;
  /**
   * Here t runs backwards: a shift sets it to 0.7 and frame takes dt off it. The panel shows the
   * text while it is above zero.
   */
  private lastShift = { text: '', t: 0 };
  private readonly out = button('Сойти с дистанции', () => this.exit(), 'orb-skip');

  constructor(ui: UI) {
    this.ui = ui;
    this.out.tabIndex = -1; // The space bar changes gear.
    ui.layer.replaceChildren(make('p', 'orb-help', help), this.out);
    ui.audio.music('battle');
  }
  /**
   * Both assertions need a game with a race in it, so nothing may ask for this before the race is
   * set up.
   */
  private get race(): SkimRace {
    return this.ui.game!.skimrace!;
  }

  frame(dt: number): void {
    if (this.hasLeft) return;
    this.t += dt;
    this.lastShift.t -= dt;
    const { race } = this;
    // Both values are taken before the steps, since step changes the race itself; the sounds below
    // depend on the difference.
    const wasBoosted = race.boost;
    const wasBumped = race.bump;
    // Long frames are cut up so that no step exceeds 0.02: a dt of 0.05 gives 0.02, 0.02 and 0.01.
    // The small threshold drops what rounding leaves over. Left and right held together cancel out
    // to 0.
    for (let rest = dt; rest > 0.0001; rest -= 0.02)
      race.step(Math.min(0.02, rest), Number(this.right) - Number(this.left));
    if (race.boost > wasBoosted) this.ui.sfx('boost');
    if (race.bump > wasBumped) this.ui.sfx('hit');
    if (race.finished) this.out.textContent = 'Дальше';
    this.draw(race);
  }

  /**
   * Claims whatever key comes, used or not, by returning true. Steering needs the release as well
   * as the press; the other actions want a fresh press, so a held key does not shift again and
   * again.
   */
  key(event: KeyboardEvent, down: boolean): boolean {
    const { code, repeat } = event;
    if (code === 'KeyA' || code === 'ArrowLeft') this.left = down;
    else if (code === 'KeyD' || code === 'ArrowRight') this.right = down;
    else if (down && !repeat && ['Space', 'KeyW', 'ArrowUp'].includes(code)) {
      // The race changes gear and judges the moment; the answer picks sound and message. With
      // 'none' there is no sound and the old message gives way to an empty one.
      const quality = this.race.shift();
      if (quality !== 'none') this.ui.sfx(quality === 'good' ? 'boost' : 'shift');
      this.lastShift = { text: { good: 'Отлично!', early: 'Рано', late: 'Поздно', none: '' }[quality], t: 0.7 };
    } else if (down && !repeat && this.race.finished && (code === 'Enter' || code === 'Escape')) this.exit();
    else if (down && !repeat && code === 'Escape') {
      // With the menu open, the release of a steering key may not arrive here, and the skimmer
      // would go on turning after the return.
      this.left = this.right = false;
      this.ui.openMenu();
    }
    return true;
  }

  exit(): void {
    // The button and the keys both lead here, and the race must be settled once. The flag is set
    // before the calls below, so a call that comes back from within them ends at once.
    if (this.hasLeft) return;
    this.hasLeft = true;
    endSkimrace(this.ui.game!);
    this.ui.handleEvents();
  }
  destroy(): void {
    this.hasLeft = true;
    this.ui.layer.replaceChildren();
    this.ui.clearOverlay();
  }

  // ── The picture ──

  private draw(race: SkimRace): void {
    const { ovx: pen, W, H } = this.ui;
    const horizon = H * 0.4;
    const sky = pen.createLinearGradient(0, 0, 0, horizon);
    sky.addColorStop(0, '#141a38');
    sky.addColorStop(1, '#e08848');
    pen.fillStyle = sky;
    pen.fillRect(0, 0, W, horizon + 1);
    const sway = race.bend(race.at) * 60;
    pen.fillStyle = '#c89058';
    pen.beginPath();
    // The end angle 7 is more than a full turn of about 6.28. The centre lies far below the
    // horizon: with H at 500 the top stands at 170 against a horizon of 200, and the ground
    // painted later hides the rest.
    pen.ellipse(W / 2 - sway, horizon + H * 0.5, W * 0.9, H * 0.56, 0, 0, 7);
    pen.fill();
    for (let tower = 0; tower < 14; tower++) {
      // Towers stand 137 apart, drift at 0.18 of the race's pace and come round again after W +
      // 120. The remainder keeps its sign, hence two offsets: with W at 800, 100 lands at 40 and
      // -100 at 760, both on the same ring from -60 to 860.
      const x =
        ((tower * 137 - race.at * 0.18 - sway) % (W + 120)) + (tower * 137 - race.at * 0.18 - sway < 0 ? W + 60 : -60);
      const tall = 36 + ((tower * 53) % 70);
      pen.fillStyle = tower % 2 ? '#3c3048' : '#4c3a4c';
      pen.fillRect(x, horizon - tall, 34, tall + 4);
      pen.fillStyle = '#ffd070';
      // On low towers the lower windows fall beneath the horizon; the ground, painted next, covers
      // them.
      for (let window = 0; window < 5; window++)
        pen.fillRect(x + 6 + (window % 2) * 14, horizon - tall + 8 + window * 12, 4, 4);
    }
    pen.fillStyle = '#30303c';
    pen.fillRect(0, horizon, W, H - horizon);
    // Further and further away the road bends more.
    const place = (z: number, x: number): [number, number, number] => {
      // Perspective: near is 1 at the player, 0.5 at a distance of 14 and about 0.07 at 190. It
      // scales width and height over the horizon alike, and callers reuse it for sizes. An x of
      // -1.05 or 1.05 is the edge of the road.
      const near = 1 / (1 + z / 14);
      const y = horizon + (H * 0.94 - horizon) * near;
      const curve = (race.bend(race.at + z) - race.bend(race.at)) * W * 0.3 * (1 - near);
      return [W / 2 + curve + (x - race.x * 0.72) * W * 0.42 * near, y, near];
    };
    const slices = 46;
    // From far to near, so that closer pieces cover those behind.
    for (let slice = slices; slice > 0; slice--) {
      // The power makes pieces short where the eye is close: the nearest is about 0.2 long, the
      // farthest about 7.4.
      const far = (slice / slices) ** 1.8 * ahead;
      const near = ((slice - 1) / slices) ** 1.8 * ahead;
      // Counted from the start of the track and not from the player, so the stripes run towards
      // him as race.at grows.
      const isEven = Math.floor((race.at + near) / 9) % 2 === 0;
      const quad = (x0: number, x1: number, colour: string) => {
        pen.fillStyle = colour;
        pen.beginPath();
        pen.moveTo(...(place(far, x0).slice(0, 2) as [number, number]));
        pen.lineTo(...(place(far, x1).slice(0, 2) as [number, number]));
        pen.lineTo(...(place(near, x1).slice(0, 2) as [number, number]));
        pen.lineTo(...(place(near, x0).slice(0, 2) as [number, number]));
        pen.fill();
      };
      // What flies past tells how fast one is.
      const isFar = Math.floor((race.at + near) / 27) % 2 === 0;
      for (const side of [-1, 1]) quad(side * 1.16, side * 16, isFar ? '#3c3640' : '#302e3a');
      // The kerb is laid across the full width and the road over it, which leaves stripes between
      // 1.05 and 1.16 on both sides.
      quad(-1.16, 1.16, isEven ? '#d05030' : '#e8dcc8');
      quad(-1.05, 1.05, isEven ? '#5c5c70' : '#545468');
      if (isEven) quad(-0.015, 0.015, '#e0d8b8');
    }
    this.drawAhead(race, place);
    this.drawSkimmer(
      pen,
      W / 2 + (Number(this.right) - Number(this.left)) * 5,
      H * 0.86,
      1.15,
      '#3aa0d0',
      race.boost > 0,
    );
    this.drawPanel(race);
  }

  private drawAhead(race: SkimRace, place: (z: number, x: number) => [number, number, number]): void {
    const { ovx: pen, W } = this.ui;
    // Copied first, because reverse would turn round the race's own list. Painting from the back
    // puts nearer hurdles on top as long as the list runs by growing distance.
    for (const hurdle of [...race.hurdles].reverse()) {
      const z = hurdle.at - race.at;
      // A used boost vanishes, while an obstacle stays in sight until it is passed.
      if (z < 0 || z > ahead || (hurdle.isUsed && hurdle.kind === 'boost')) continue;
      const [x, y, near] = place(z, hurdle.x);
      const size = W * 0.085 * near;
      if (hurdle.kind === 'boost') {
        pen.fillStyle = '#40c8ff';
        for (const step of [0, 0.45]) {
          pen.beginPath();
          pen.moveTo(x - size * 0.7, y - size * step * 0.5);
          pen.lineTo(x, y - size * (0.4 + step * 0.5));
          pen.lineTo(x + size * 0.7, y - size * step * 0.5);
          pen.lineTo(x, y - size * (0.15 + step * 0.5));
          pen.fill();
        }
      } else {
        pen.fillStyle = '#7a5a40';
        pen.beginPath();
        pen.moveTo(x - size * 0.6, y);
        pen.lineTo(x - size * 0.35, y - size * 0.6);
        pen.lineTo(x + size * 0.2, y - size * 0.75);
        pen.lineTo(x + size * 0.6, y);
        pen.fill();
        pen.fillStyle = '#ffb030';
        pen.fillRect(x - size * 0.5, y - size * 0.18, size, size * 0.1);
      }
    }
    for (const rival of race.rivals) {
      // A rival's place follows from his final time alone. The power makes him start slowly: at
      // half his time he has done about 46 per cent of the track, and at his full time he is
      // exactly at the end.
      const z = (race.time / rival.time) ** 1.12 * trackLength - race.at;
      if (z < 1 || z > ahead) continue;
      const [x, y, near] = place(z, rival.x);
      this.drawSkimmer(pen, x, y, near * 1.1, rival.colour, false);
      if (near < 0.22) continue; // Far away, the names lie in one another.
      pen.font = `${Math.round(8 + near * 8)}px sans-serif`;
      pen.textAlign = 'center';
      pen.fillStyle = '#fff';
      pen.fillText(rival.name, x, y - 66 * near);
    }
    const line = trackLength - race.at;
    if (line > 0 && line < ahead) {
      const [x0, y] = place(line, -1.1);
      const [x1] = place(line, 1.1);
      for (let field = 0; field < 12; field++) {
        pen.fillStyle = field % 2 ? '#101014' : '#f4f4f4';
        pen.fillRect(x0 + ((x1 - x0) * field) / 12, y - (x1 - x0) * 0.3, (x1 - x0) / 12, (x1 - x0) * 0.05);
      }
    }
  }

  private drawSkimmer(
    pen: CanvasRenderingContext2D,
    x: number,
    y: number,
    scale: number,
    colour: string,
    isBoosted: boolean,
  ): void {
    pen.save();
    // Adding x shifts the phase, so skimmers side by side do not bob together.
    pen.translate(x, y + Math.sin(this.t * 9 + x) * 1.5 * scale);
    pen.scale(scale, scale);
    pen.fillStyle = '#0006';
    pen.beginPath();
    pen.ellipse(0, 12, 50, 8, 0, 0, 7);
    pen.fill();
    for (const side of [-1, 1]) {
      pen.fillStyle = '#2c2c36';
      pen.fillRect(side * 38 - 10, -26, 20, 30);
      pen.fillStyle = isBoosted ? '#a0f0ff' : '#ff9040';
      const flame = 10 + Math.sin(this.t * 40 + side) * 4 + (isBoosted ? 18 : 0);
      pen.fillRect(side * 38 - 6, -16, 12, 10);
      pen.fillRect(side * 38 - 3, -6, 6, flame);
    }
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(-34, 4);
    pen.lineTo(-18, -32);
    pen.lineTo(18, -32);
    pen.lineTo(34, 4);
    pen.fill();
    pen.fillStyle = '#f0d8b0';
    pen.beginPath();
    pen.arc(0, -36, 9, 0, 7);
    pen.fill();
    pen.fillStyle = '#d04030';
    pen.fillRect(-10, -47, 20, 10);
    pen.restore();
  }

  private drawPanel(race: SkimRace): void {
    const { ovx: pen, W, H } = this.ui;
    const text = (
      line: string,
      x: number,
      y: number,
      size: number,
      colour = '#fff',
      align: CanvasTextAlign = 'left',
    ) => {
      pen.font = `bold ${size}px sans-serif`;
      pen.textAlign = align;
      pen.fillStyle = '#000a';
      pen.fillText(line, x + 2, y + 2);
      pen.fillStyle = colour;
      pen.fillText(line, x, y);
    };
    const [x, y, wide] = [W / 2 - 150, H - 34, 300];
    pen.fillStyle = '#000a';
    pen.fillRect(x - 4, y - 4, wide + 8, 24);
    pen.fillStyle = '#38c060';
    // Green holds two fractions of the bar: 0.6 and 0.8 would give a zone 60 wide that begins 180
    // from the left.
    pen.fillRect(x + wide * race.green[0], y, wide * (race.green[1] - race.green[0]), 16);
    pen.fillStyle = race.revs > race.green[1] ? '#ff5040' : '#ffe080';
    pen.fillRect(x, y + 5, wide * race.revs, 6);
    pen.fillRect(x + wide * race.revs - 2, y - 4, 4, 24);
    text(`${race.gear}`, x - 26, y + 16, 26);
    text(`${Math.round(race.speed * 5)} км/ч`, x + wide + 14, y + 14, 16);
    text(race.time.toFixed(2), 18, 64, 26);
    text(`Соперники: ${race.rival.toFixed(2)}`, 18, 86, 14, '#ffd070');
    pen.fillStyle = '#0008';
    pen.fillRect(18, 96, 180, 8);
    pen.fillStyle = '#40c8ff';
    pen.fillRect(18, 96, 180 * Math.min(1, race.at / trackLength), 8);
    if (this.lastShift.t > 0) text(this.lastShift.text, W / 2, H - 52, 20, '#a0ffa0', 'center');
    // The last 0.8 is kept for the starting call: 3.0 shows 3, 1.5 shows 1, and 0.8 already shows
    // the word.
    if (race.countdown > 0)
      text(
        race.countdown > 0.8 ? `${Math.ceil(race.countdown - 0.8)}` : 'ПОШЛИ!',
        W / 2,
        H * 0.36,
        60,
        '#ffe080',
        'center',
      );
    if (race.finished) {
      // An equal time counts as a win.
      const isWon = race.time <= race.rival;
      text(isWon ? 'ПОБЕДА!' : 'ФИНИШ', W / 2, H * 0.32, 54, isWon ? '#a0ffa0' : '#ffd070', 'center');
      const table = [...race.rivals.map(({ name, time }) => ({ name, time })), { name: 'Вы', time: race.time }].sort(
        (one, other) => one.time - other.time,
      );
      for (const [at, { name, time }] of table.entries())
        text(
          `${at + 1}. ${name}   ${time.toFixed(2)}`,
          W / 2,
          H * 0.4 + at * 24,
          17,
          name === 'Вы' ? '#ffffff' : '#d0c8b8',
          'center',
        );
      text('Ввод — дальше', W / 2, H * 0.4 + 140, 15, '#ffe080', 'center');
    }
  }
}
