import { fillBox } from '#lib/canvas.ts';
import { clamp } from '#lib/numbers.ts';
import type { UI } from '../ui.ts';
import { GOLD, GOLD_D, H, W } from '../view/measures.ts';
import { leaveMatch, surrender } from './ending.ts';
import { escape } from './keys.ts';

const veil = (ui: UI, opacity: number) => {
  fillBox(ui.R.ctx, `rgba(0,0,0,${opacity})`, 0, 0, W, H);
  ui.R.hit(0, 0, W, H, 'veil');
};

export function drawMenu(ui: UI): void {
  const { R, S } = ui;
  veil(ui, 0.5);
  R.panel(290, 150, 220, 250, { title: S.paused });
  R.button(310, 190, 180, 30, S.resume, 'resume', {
    act: () => ui.close(),
  });
  R.button(310, 228, 180, 30, S.options, 'menuOptions', {
    act: () => ui.show('options'),
  });
  R.button(310, 266, 180, 30, S.help, 'menuHelp', { act: () => ui.toggleHelp() });
  R.button(310, 304, 180, 30, S.surrender, 'surrender', { disabled: !ui.player, act: () => surrender(ui) });
  R.button(310, 352, 180, 30, S.quitGame, 'quit', { act: () => leaveMatch(ui) });
}

export function drawHelp(ui: UI): void {
  const { R, S } = ui;
  veil(ui, 0.6);
  R.panel(90, 80, 620, 420, { title: S.help });
  let y = 130;
  for (const line of S.helpText) {
    R.text('•', 110, y, { size: 12, color: GOLD });
    y = R.wrap(line, 124, y, 570, { size: 11, color: '#e8e0d0' }) + 8;
  }
  R.button(340, 452, 120, 30, S.back, 'close', { act: () => escape(ui) });
}

export function drawOptions(ui: UI): void {
  const { R, S, options } = ui;
  veil(ui, 0.5);
  R.panel(220, 120, 360, 340, { title: S.options });
  const level = (y: number, name: string, key: 'sound' | 'music') => {
    R.text(name, 244, y + 14, { size: 12 });
    for (let step = 1; step <= 10; step++) {
      const x = 400 + step * 14;
      fillBox(R.ctx, step <= options[key] ? GOLD : '#3a3450', x, y + 14 - step, 10, step + 2);
      R.hit(x - 2, y, 14, 20, `${key}${step}`, {
        act: () => ui.setOptions({ [key]: step === 1 && options[key] === 1 ? 0 : step }),
      });
    }
  };
  level(160, S.sound, 'sound');
  level(190, S.music, 'music');
  (['edge', 'quick', 'autoLearn', 'names'] as const).forEach((key, at) => {
    const y = 222 + at * 32;
    R.text(key === 'names' ? S.bars : S[key], 244, y + 16, { size: 12, most: 230 });
    R.button(490, y, 66, 24, options[key] ? S.on : S.off, key, {
      isActive: options[key],
      act: () => ui.setOptions({ [key]: !options[key] }),
    });
  });
  R.button(244, 362, 312, 28, S.keys, 'keys', { act: () => ui.panels.keys() });
  R.button(340, 414, 120, 30, S.back, 'optionsBack', {
    act: () => ui.back(),
  });
}

export function drawToast({ news, R }: UI): void {
  if (!news.told) return;
  const { text, color, t } = news.told;
  const opacity = clamp(Math.min((2.6 - t) / 0.5, t / 0.15));
  if (opacity <= 0) return;
  R.ctx.globalAlpha = opacity;
  const width = R.measure(text, 12, true) + 34;
  fillBox(R.ctx, 'rgba(8,10,20,0.92)', 400 - width / 2, 54, width, 28);
  R.blocks.bevel(400 - width / 2, 54, width, 28, color);
  R.text(text, 400, 73, { align: 'center', bold: true, size: 12, color });
  R.ctx.globalAlpha = 1;
}

/** What is locked has this. */
export function lock(ctx: CanvasRenderingContext2D, x: number, y: number, s: number): void {
  fillBox(ctx, '#0a0a10', x - 0.55 * s, y - 0.1 * s, 1.1 * s, 0.85 * s);
  fillBox(ctx, '#c8a040', x - 0.45 * s, y, 0.9 * s, 0.65 * s);
  ctx.strokeStyle = '#c8a040';
  ctx.lineWidth = Math.max(2, 0.14 * s);
  ctx.beginPath();
  ctx.arc(x, y - 0.02 * s, 0.3 * s, Math.PI, 0);
  ctx.stroke();
  fillBox(ctx, '#2a1a08', x - 0.06 * s, y + 0.18 * s, 0.12 * s, 0.26 * s);
}

/** A trunk with a costume in it. */
export function paintChest(ctx: CanvasRenderingContext2D, x: number, y: number, s: number, open: number): void {
  ctx.save();
  ctx.translate(x, y);
  ctx.scale(s, s);
  const box = (colour: string, ...at: [number, number, number, number]) => fillBox(ctx, colour, ...at);
  if (open > 0) {
    const light = ctx.createRadialGradient(0, -14, 0, 0, -14, 70 * open);
    light.addColorStop(0, 'rgba(255,240,170,0.95)');
    light.addColorStop(1, 'rgba(255,200,90,0)');
    ctx.fillStyle = light;
    ctx.fillRect(-80, -90, 160, 120);
  }
  box('#3a1420', -32, -18, 64, 36);
  box('#8a2848', -30, -16, 60, 32);
  box('#b03c60', -30, -16, 60, 4);
  for (const at of [-22, 16]) box(GOLD, at, -16, 6, 32);
  ctx.save();
  ctx.translate(0, -17 - open * 12);
  ctx.rotate(-open * 0.35);
  box('#3a1420', -34, -17, 68, 18);
  box('#a03458', -32, -15, 64, 14);
  box('#d05880', -32, -15, 64, 3);
  for (const at of [-22, 16]) box(GOLD, at, -15, 6, 14);
  ctx.restore();
  if (!open) {
    box(GOLD_D, -6, -6, 12, 13);
    box('#ffe890', -4, -4, 8, 9);
    box('#3a1420', -1, -1, 2, 4);
  }
  ctx.restore();
}

export function drawChest(ui: UI): void {
  const { R, S, chests, coll } = ui;
  veil(ui, 0.72);
  if (!chests.shown) return;
  R.panel(130, 70, 540, 440, { title: S.chests });
  const { phase, t, got } = chests.shown;
  if (phase === 'reveal' && got) {
    const grown = clamp(t * 3);
    R.ctx.globalAlpha = grown;
    R.ctx.drawImage(ui.lazySplash(got, 480, 270), 400 - 240 * grown, 248 - 135 * grown, 480 * grown, 270 * grown);
    R.ctx.globalAlpha = 1;
    R.blocks.bevel(160, 113, 480, 270, GOLD, GOLD_D, 2);
    R.text(S.newCostume, 400, 108, { align: 'center', size: 11, color: '#ffe8a0' });
    R.text(R.L(got.def.name), 400, 408, { align: 'center', bold: true, serif: true, size: 20, color: GOLD });
    R.wrap(R.L(got.def.line), 400, 428, 460, { align: 'center', size: 11, color: '#e8e0f0' });
  } else {
    const shake = phase === 'opening' ? Math.sin(t * 46) * 5 * t : Math.sin(ui.t * 2) * 1.5;
    paintChest(
      R.ctx,
      400 + shake,
      280,
      3 + (phase === 'opening' ? t * 0.3 : 0),
      phase === 'opening' ? clamp((t - 1) * 3) : 0,
    );
  }
  const isBusy = phase === 'opening';
  R.button(230, 460, 200, 32, `${S.openChest} (${coll.chests.length})`, 'openChest', {
    disabled: isBusy || !coll.chests.length,
    act: () => chests.open(),
  });
  R.button(450, 460, 120, 32, S.back, 'chestBack', { disabled: isBusy, act: () => ui.closeChest() });
}

export function drawFailure(ui: UI): void {
  const { R, S } = ui;
  fillBox(R.ctx, '#181028', 0, 0, W, H);
  R.panel(150, 170, 500, 240, { title: S.failed });
  const below = R.wrap(S.failedMore, 180, 226, 440, { size: 12 });
  R.wrap(ui.trouble, 180, below + 14, 440, { size: 10, color: '#ff9070' });
  R.button(330, 364, 140, 30, S.toHub, 'failBack', { act: () => ui.go('title') });
}
