import { tavraHead } from '../../kit/cast/heads.ts';
import { SCREEN, scanLines, tvFrame } from '../../kit/cast/television.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, rectFill, vgrad } from '../../kit/paint/tools.ts';
import type { CloseupPainter } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { once } from './once.ts';
import { audience } from './parts.ts';

const middle = (SCREEN.x0 + SCREEN.x1) / 2;
const talks = (t: number, shift = 0) => Math.floor(t * 7 + shift) % 3 !== 0;

/** Wallpaper, a door and a picture, as near as the camera came. */
function livingRoom(buf: Buf): void {
  const pen = new Pen(buf);
  pen.rect(40, 18, 208, 152).each((x, y) => {
    const isWall = y < 132;
    buf.set(x, y, isWall ? (Math.floor(x / 11) % 2 ? C.pistachio : C.cream)[3]! : C.oak[(x + y * 3) % 26 < 2 ? 1 : 2]!);
  });
  rectFill(buf, 40, 130, 208, 3, C.cream[4]);
  pen.part(pen.rect(56, 48, 26, 82), C.red, { b: 2 });
  pen.part(pen.rect(186, 44, 34, 26), C.gold, { b: 2 });
  rectFill(buf, 189, 47, 28, 20, C.sky[3]);
}

/** The recorded comedy: a gentleman admires the cook. */
function sitcom(buf: Buf, t: number, { art, flags }: Game): void {
  blit(buf, once('comedy', livingRoom), 0, 0);
  const isFirst = t < 4;
  const disguise = typeof flags.starDress === 'string' ? flags.starDress : 'lampshade';
  art.spr(buf, 'drovik', { dir: 'e', talk: isFirst && talks(t) }, 1.1, 78, 164);
  art.spr(buf, 'mulva', { dir: 'e', v: disguise, anim: Math.floor(t * 2) % 4 }, 1.1, 136, 166);
  art.spr(buf, 'tamsel', { dir: 'w', talk: !isFirst && talks(t) }, 1.1, 214, 164);
  if (Math.floor(t * 1.4) % 2) {
    new Pen(buf).part(new Pen(buf).rect(194, 24, 42, 13), C.red, { b: 3, sh: 0 });
    font.drawCentered(buf, 'СМЕХ', 215, 27, C.white, 0);
  }
}

/** Twelve rays that turn by a tenth of their width at a time. */
const rays = (turn: number) =>
  once(`rays${turn}`, (buf) => {
    const pen = new Pen(buf);
    vgrad(buf, pen.rect(40, 18, 208, 152), C.plum, 18, 170, 0.2, 0.9);
    pen.rect(40, 18, 208, 152).each((x, y) => {
      const angle = (Math.atan2(y - 80, x - middle) / Math.PI) * 6 + 12 - turn / 10;
      if (angle % 1 < 0.4) buf.set(x, y, C.plum[1]);
    });
  });

/** The talk show, as it has been on for three days. */
function tavra(buf: Buf, t: number, { flags }: Game): void {
  const pose = { hypno: !flags.bearFried, talk: talks(t), anim: flags.bearFried ? 0 : Math.floor(t * 6) % 8 };
  blit(buf, rays(Math.floor(t * 6) % 10), 0, 0);
  const hostess = once(`hostess${Object.values(pose)}`, (made) => {
    const near = new Pen(made).scaled(middle, 92, 2.2);
    const dress = `M${middle - 15} 118 Q${middle - 14} 103 ${middle} 103 Q${middle + 14} 103 ${middle + 15} 118 Z`;
    near.part(near.path(dress), C.pistachio, { b: 3 });
    tavraHead(near, middle, 92, pose);
  });
  blit(buf, hostess, 0, 0);
  font.drawCentered(buf, flags.bearFried ? 'ПРОСТИТЕ ЗА ПАУЗУ' : 'ДЕНЬ ТРЕТИЙ. ОСТАВАЙТЕСЬ', middle, 24, C.yellow[4]);
  audience(buf, t, 158, Boolean(flags.bearFried));
}

/** What is sent when nothing is: a cow before coloured bars, for the sixth time. */
function rerun(buf: Buf, t: number, { art }: Game): void {
  const bars = once('rerun', (made) => {
    const pen = new Pen(made);
    pen.rect(40, 18, 208, 152).each((x, y) => made.set(x, y, C.cycle[Math.floor((x - 40) / 26) % 8]!));
    pen.part(pen.ell(middle, 92, 62, 56), C.night, { b: 1, sh: 0 });
    rectFill(made, 40, 146, 208, 14, C.black);
    font.drawCentered(made, 'ПОВТОР ПОВТОРА', middle, 149, C.white, 0);
  });
  blit(buf, bars, 0, 0);
  art.spr(buf, 'mulva', { dir: 'e', anim: Math.floor(t * 2) % 4 }, 1.2, middle - 6, 126);
}

/** What the bureau's television can show, by name; each paints into a picture of the frame's size. */
export const PROGS: Readonly<Record<string, (buf: Buf, t: number, game: Game) => void>> = { sitcom, tavra, rerun };

const screenBuf = new Buf(320, 200);

/** A programme behind the glass: whatever it paints beside the screen is not seen. */
export const tv2: CloseupPainter = (frame, game, { prog, t0 }) => {
  const name = String(prog);
  screenBuf.px.fill(0);
  (Object.hasOwn(PROGS, name) ? PROGS[name]! : rerun)(screenBuf, game.time - t0, game);
  for (let y = SCREEN.y0; y < SCREEN.y1; y++)
    for (let x = SCREEN.x0; x < SCREEN.x1; x++) {
      const colour = screenBuf.get(x, y);
      if (colour) frame.set(x, y, colour);
    }
  scanLines(frame);
  tvFrame(frame);
};
