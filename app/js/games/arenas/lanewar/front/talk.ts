/*
 * Draws the words laid over the playing field: chat, news of the fallen, the banner, the targeting
 * prompt, and either the lesson panel or a hint that the hero is out of view. drawTalk runs once
 * per frame and only reads state kept in ui.chat, ui.news and ui.lesson. Opacity is set on the
 * shared pen, so it has to return to 1 before anything else is drawn.
 */
import type { Game } from '../rules/game.ts';
import type { Lesson } from '../rules/lesson.ts';
import type { UI } from '../ui.ts';
import { heroModel } from '../view/hero-art.ts';
import { hudTop, W } from '../view/renderer.ts';

/** What was said, what was done, and what should be done now. */
export function drawTalk(ui: UI, game: Game): void {
  const { R: r } = ui;
  const { chat, news } = ui;
  const lines = chat.shown;
  // The block grows upwards: the newest line stays at 426, just above the input box, and five
  // lines start at 370.
  let y = 440 - lines.length * 14;
  for (const { from, text, sys, color, opacity } of lines) {
    r.pen.globalAlpha = opacity;
    // The width of the name shifts the text and narrows its limit. Lines with an empty sender,
    // such as system messages, start at the left edge.
    const wide = from ? r.blocks.text(`${from}: `, 10, y, { size: 11, bold: true, colour: color ?? '#ffffff' }) : 0;
    r.blocks.text(text, 10 + wide, y, { size: 11, colour: sys ? '#ffe0a0' : '#f4f0e4', most: 560 - wide });
    y += 14;
  }
  r.pen.globalAlpha = 1;
  if (chat.isOpen) {
    r.pen.fillStyle = 'rgba(10,8,6,0.85)';
    r.pen.fillRect(8, 442, 470, 20);
    r.blocks.text(ui.S('chat'), 14, 456, { size: 11, colour: '#e8cc90' });
  }
  for (const [at, { text, color }] of news.falls.entries())
    r.blocks.text(text, W - 10, 50 + at * 14, { align: 'right', size: 10, bold: true, colour: color });
  const { banner } = news;
  if (banner) {
    // Fades in over the first 0.2 of t and out over the last 0.5: t = 0.1 gives 0.5, t = 3 gives
    // 0.4. The banner must be gone by 3.2, because canvas ignores a negative alpha and would keep
    // the earlier 1.
    r.pen.globalAlpha = Math.min(1, banner.t * 5, (3.2 - banner.t) * 2);
    r.blocks.text(banner.text, 400, ui.lesson ? 154 : 118, {
      align: 'center',
      serif: true,
      bold: true,
      size: 22,
      colour: banner.color,
      most: 720,
    });
    r.pen.globalAlpha = 1;
  }
  if (ui.hands.targeting) r.blocks.text(ui.S('target'), 400, 62, { align: 'center', size: 11, colour: '#ffe9a0' });
  // A negative winner means the game is still undecided; once it is decided, the lesson panel
  // gives way.
  if (ui.lesson && game.winner < 0) drawLesson(ui, ui.lesson);
  else drawLost(ui);
}

/** Somebody looks at another place, and his hero at him. */
function drawLost(ui: UI): void {
  const { R: r, player } = ui;
  if (!player || player.dead || ui.overlay || ui.camera.sinceLook < 3) return;
  const [x, y] = [r.sx(player.x, player.y), r.sy(player.x, player.y)];
  // The hero counts as visible up to 30 pixels below the HUD's upper edge.
  if (x > 0 && x < W && y > 0 && y < hudTop + 30) return;
  const hint = ui.words.say([
    'Герой не здесь. Пробел: к нему, F: ходить за ним',
    'Your hero is elsewhere. Space: to him, F: follow him',
  ]);
  r.blocks.text(hint, 400, 46, { align: 'center', size: 11, colour: '#ffe9a0' });
}

/**
 * Shows the current step beside a portrait, then points at the step's mark if it has one: a
 * pulsing ring when the mark is on screen, an arrow towards it otherwise.
 */
function drawLesson(ui: UI, lesson: Lesson): void {
  const { R: r } = ui;
  const text = ui.words.say(lesson.step.text);
  // At least 66 high, so that the 54 pixel portrait fits with its margins however short the text
  // is.
  const high = Math.max(66, 22 + r.blocks.wrapHeight(text, 440, { size: 12 }));
  r.stone(130, 40, 540, high);
  r.icon(r.portrait(heroModel('kordan'), 54, 54), 138, 47, 54, 54);
  r.blocks.wrap(text, 204, 62, 440, { size: 12, colour: '#fff4d8' });
  r.blocks.hit({ x: 130, y: 40, width: 540, height: high }, 'lesson');
  const { mark } = lesson;
  if (!mark) return;
  const [x, y] = [r.sx(...mark), r.sy(...mark)];
  const bob = Math.sin(r.t * 5) * 5;
  r.pen.strokeStyle = '#ffe060';
  r.pen.lineWidth = 3;
  if (x > 20 && x < W - 20 && y > 40 && y < hudTop - 10) {
    r.pen.beginPath();
    r.pen.ellipse(x, y, 26 + bob, 13 + bob / 2, 0, 0, 2 * Math.PI);
    r.pen.stroke();
    return;
  }
  // Somewhere beyond the edge: an arrow leads there.
  const angle = Math.atan2(y - 260, x - 400);
  // The arrow sits on an ellipse around the middle of the field and sways along its own direction.
  // A mark far to the right at angle 0 puts it near (730, 270).
  const [px, py] = [400 + Math.cos(angle) * (330 + bob), 270 + Math.sin(angle) * (160 + bob)];
  r.pen.fillStyle = '#ffe060';
  r.pen.beginPath();
  // The tip lies 20 pixels ahead, the two rear corners 15 pixels away at 2.5 radians to either
  // side. The first lineTo on an empty path only sets the start, and fill closes the shape.
  for (const [turn, away] of [
    [0, 20],
    [2.5, 15],
    [-2.5, 15],
  ] as const)
    r.pen.lineTo(px + Math.cos(angle + turn) * away, py + Math.sin(angle + turn) * away);
  r.pen.fill();
}
