// Words over the picture: names, wounds, remarks and notices.
import { wrapText } from '#lib/canvas.ts';
import type { Game } from '../rules/game.ts';
import { timeToRead } from '../rules/remarks.ts';
import type { Creature } from '../rules/types.ts';
import { dist } from '../rules/ways.ts';
import type { Renderer } from './renderer.ts';

interface Float {
  uid: number;
  text: string;
  col: string;
  t: number;
}

interface Seen {
  readonly W: number;
  readonly H: number;
  readonly r: Renderer | null;
  readonly stage: { readonly view: HTMLCanvasElement };
  readonly hover: Creature | null;
  readonly selected: Creature | null;
  readonly pointed: { n: string; x: number; z: number } | null;
}
type Placing = (x: number, y: number, z: number) => readonly [x: number, y: number, depth: number] | null | undefined;

const tall = (c: Creature) => ({ large: 2.5, beast: 0.9, machine: 1.4, human: 2 })[c.model.kind] * (c.model.size ?? 1);

export class Overlay {
  floats: Float[] = [];
  private toasts: { text: string; t: number; large: boolean }[] = [];
  private readonly pen: CanvasRenderingContext2D;

  constructor(pen: CanvasRenderingContext2D) {
    this.pen = pen;
  }

  /** A notice; a large one names a place. The newest takes the place of the one before it. */
  tell(text: string, large = false): void {
    this.toasts = this.toasts.filter((one) => one.text !== text && one.large !== large);
    this.toasts.push({ text, t: 0, large });
  }

  draw(game: Game, dt: number, seen: Seen): void {
    const { pen } = this;
    const { W, H } = seen;
    const { view } = seen.stage;
    pen.textAlign = 'center';
    pen.lineJoin = 'round';
    const place: Placing = (x, y, z) => {
      const found = seen.r!.project(x, y, z);
      return found && ([(found[0] / view.width) * W, (found[1] / view.height) * H, found[2]] as const);
    };
    if (game.mode === 'play') this.drawNames(game, seen, place);
    this.drawFloats(game, dt, W, place);
    this.drawToasts(game, dt, W, H);
    if (game.duel && game.duel.countdown > 0)
      this.write(`${Math.ceil(game.duel.countdown)}`, W / 2, H * 0.45, 60, '#ffd070');
  }

  private write(text: string, x: number, y: number, size: number, colour: string, alpha = 1): void {
    const { pen } = this;
    pen.globalAlpha = alpha;
    pen.font = `bold ${size}px sans-serif`;
    pen.lineWidth = 3;
    pen.strokeStyle = '#101418';
    pen.strokeText(text, x, y);
    pen.fillStyle = colour;
    pen.fillText(text, x, y);
    pen.globalAlpha = 1;
  }

  private drawNames(game: Game, { hover, selected, pointed }: Seen, place: Placing): void {
    const { pen } = this;
    for (const c of game.creatures) {
      if (c.dead) continue;
      const isNamed = c === hover || c === selected;
      const isNear =
        !game.combat && c.faction === 'neutral' && c.dlg && dist(c.x, c.z, game.leader!.x, game.leader!.z) < 7;
      const isHurt = game.combat && (c.faction === 'party' || c.aggro);
      if (!isNamed && !isHurt && !isNear) continue;
      const top = place(c.x, tall(c), c.z);
      if (!top) continue;
      if (isHurt) {
        pen.fillStyle = '#000a';
        pen.fillRect(top[0] - 21, top[1] - 1, 42, 6);
        pen.fillStyle = c.faction === 'party' ? '#50d080' : '#e05040';
        pen.fillRect(top[0] - 20, top[1], 40 * Math.max(0, c.hp / c.maxHp), 4);
      }
      if (isNamed) this.write(c.name, top[0], top[1] - 6, 13, c.faction === 'hostile' ? '#ff9080' : '#ffe8b0');
      else if (isNear)
        this.write(c.name, top[0], top[1] - 6, 11, game.flags[`met_${c.npcId}`] ? '#b8b4a8' : '#ffd870', 0.85);
    }
    for (const { type, n, x, z } of game.objects) {
      const away = type === 'exit' ? dist(x, z, game.leader!.x, game.leader!.z) : 99;
      const top = away < 8 ? place(x, 2.6, z) : null;
      if (top) this.write(n, top[0], top[1], 12, '#a0ffc0', Math.min(1, 8 - away));
    }
    if (pointed?.n) {
      const top = place(pointed.x, 1.5, pointed.z);
      if (top) this.write(pointed.n, top[0], top[1], 13, '#c0ffd0');
    }
  }

  private drawFloats(game: Game, dt: number, W: number, place: Placing): void {
    const { pen } = this;
    for (const float of this.floats) {
      float.t += dt;
      const c = game.creatureByUid(float.uid);
      const top = c && place(c.x, tall(c) + 0.2, c.z);
      const life = float.text.startsWith('«') ? timeToRead(float.text) : 1.1;
      const alpha = Math.min(1, (life - float.t) * 3);
      if (top && life > 2) {
        pen.font = 'bold 14px sans-serif';
        const lines = wrapText(float.text, 250, (text) => pen.measureText(text).width);
        const x = Math.max(135, Math.min(W - 135, top[0]));
        for (const [at, line] of lines.entries())
          this.write(line, x, top[1] - 14 - (lines.length - 1 - at) * 17, 14, float.col, alpha);
      } else if (top) this.write(float.text, top[0], top[1] - float.t * 40, 17, float.col, alpha);
      if (float.t >= life) float.t = Number.POSITIVE_INFINITY;
    }
    this.floats = this.floats.filter(({ t }) => Number.isFinite(t));
  }

  private drawToasts(game: Game, dt: number, W: number, H: number): void {
    const { pen } = this;
    const noticesAt = game.mode === 'dialog' ? 26 : H * 0.3 + 12; // Not over the face of who speaks.
    for (const toast of this.toasts) {
      toast.t += dt;
      if (toast.large && game.mode !== 'play') continue;
      const life = toast.large ? 2.6 : timeToRead(toast.text);
      const alpha = Math.max(0, Math.min(1, toast.t * 4, (life - toast.t) * 2));
      const size = toast.large ? 30 : 15;
      pen.font = `bold ${size}px sans-serif`;
      const lines = wrapText(toast.text, Math.min(620, W - 40), (text) => pen.measureText(text).width);
      for (const [at, line] of lines.entries())
        this.write(
          line,
          W / 2,
          toast.large ? H * 0.24 - (lines.length - 1 - at) * 34 : noticesAt + at * 19,
          size,
          toast.large ? '#f4d890' : '#ffffff',
          alpha,
        );
    }
    this.toasts = this.toasts.filter(({ text, t, large }) => t < (large ? 2.6 : timeToRead(text)));
  }
}
