import { fillBox } from '#lib/canvas.ts';
import { icon, type Look, lookOf } from '../picture/looks.ts';
import { CHAMP_ORDER, CHAMPS } from '../tables/champions.ts';
import { ALL_SKINS, skinsOf } from '../tables/skins.ts';
import type { UI } from '../ui.ts';
import { GOLD, GOLD_D, H, W } from '../view/measures.ts';
import { startLesson, watch } from './match.ts';
import { lock, paintChest } from './overlays.ts';

/** The land drifts by behind a veil. */
export function drawBg({ R, t }: UI, dim = 0.55): void {
  const { ctx } = R;
  if (R.terrain) {
    const u = 12 * t;
    const x = 700 + (0.5 * Math.sin(u / 90) + 0.5) * 900;
    const y = 700 + (0.5 * Math.cos(u / 110) + 0.5) * 900;
    ctx.drawImage(R.terrain, x, y, W / 2, H / 2, 0, 0, W, H);
  } else {
    const sky = ctx.createLinearGradient(0, 0, 0, H);
    sky.addColorStop(0, '#0a1430');
    sky.addColorStop(1, '#02040a');
    ctx.fillStyle = sky;
    ctx.fillRect(0, 0, W, H);
  }
  fillBox(ctx, `rgba(4,6,14,${dim})`, 0, 0, W, H);
}

export function drawHubBackdrop(ui: UI): Look {
  const { R, t } = ui;
  const { ctx } = R;
  const look = ui.featuredLook();
  if (ui.assetsReady()) {
    const k = (Math.sin(0.07 * t) + 1) / 2;
    const zoom = 1.04 + 0.03 * k;
    ctx.imageSmoothingEnabled = true;
    ctx.drawImage(
      ui.lazySplash(look, W, H, 'hub'),
      (W - W * zoom) / 2 - 10 * k,
      (H - H * zoom) / 2,
      W * zoom,
      H * zoom,
    );
    ctx.imageSmoothingEnabled = false;
  } else drawBg(ui, 0.5);
  const side = ctx.createLinearGradient(0, 0, 520, 0);
  side.addColorStop(0, 'rgba(4,6,14,0.94)');
  side.addColorStop(0.55, 'rgba(4,6,14,0.72)');
  side.addColorStop(1, 'rgba(4,6,14,0)');
  ctx.fillStyle = side;
  ctx.fillRect(0, 0, 520, H);
  const foot = ctx.createLinearGradient(0, H - 120, 0, H);
  foot.addColorStop(0, 'rgba(4,6,14,0)');
  foot.addColorStop(1, 'rgba(4,6,14,0.9)');
  ctx.fillStyle = foot;
  ctx.fillRect(0, H - 120, W, 120);
  return look;
}

export function logo({ R }: UI, x: number, y: number, s = 1): void {
  R.text('SPIRELANE', x, y, {
    align: 'center',
    bold: true,
    serif: true,
    size: 44 * s,
    color: GOLD,
    shadowColor: '#2a1a00',
  });
  fillBox(R.ctx, GOLD, x + 118 * s - 2, y + 30 * s - 2, 56 * s + 4, 34 * s + 4);
  fillBox(R.ctx, '#8a1a10', x + 118 * s, y + 30 * s, 56 * s, 34 * s);
  R.text('98', x + 146 * s, y + 57 * s, { align: 'center', bold: true, serif: true, size: 26 * s, color: '#ffe8a0' });
}

export function drawHub(ui: UI): void {
  const { R, S, coll, profile } = ui;
  const look = drawHubBackdrop(ui);
  logo(ui, 190, 86, 1);
  const isNew = !profile.wins && !profile.losses;
  const entries: readonly (readonly [string, string, () => void, boolean?])[] = [
    ['play', S.play, () => ui.go('select'), !isNew],
    ['lesson', S.lesson, () => startLesson(ui), isNew],
    ['collection', S.collection, () => ui.go('collection')],
    ['profile', S.profile, () => ui.go('profile')],
    ['watch', S.watch, () => watch(ui)],
    ['options', S.options, () => ui.show('options')],
  ];
  entries.forEach(([id, name, act, isFirst], at) => {
    R.button(60, 186 + at * 46, 230, 38, name, id, { act, size: 14, isActive: !!isFirst && Math.sin(ui.t * 3) > -0.4 });
  });
  if (ui.stage.host.onExit) R.button(60, 186 + 6 * 46, 230, 30, S.exit, 'exit', { act: () => ui.stage.host.onExit!() });
  // What waits to be opened.
  const isFull = coll.chests.length > 0;
  paintChest(R.ctx, 92, 552 + (isFull ? Math.sin(ui.t * 4) * 2 : 0), 0.8, 0);
  R.text(`${S.chests}: ${coll.chests.length}`, 130, 550, {
    bold: true,
    size: 13,
    color: isFull ? '#ffe070' : '#a8a0c0',
  });
  R.text(`${S.owned}: ${coll.owned.size}/${ALL_SKINS.length}`, 130, 568, { size: 10, color: '#c0b8d0' });
  R.hit(60, 520, 230, 60, 'chests', { act: () => ui.openChests() });
  // Whoever stands in the window today.
  R.text(S.featured, 772, 508, { align: 'right', size: 10, color: '#c0b8d0' });
  R.text(R.L(look.def.name), 772, 532, { align: 'right', bold: true, serif: true, size: 22, color: GOLD });
  for (const [at, line] of R.blocks.lines(R.L(look.def.line), 380, { size: 11 }).entries())
    R.text(line, 772, 552 + at * 15, { align: 'right', size: 11, color: '#f0e8f8' });
  R.hit(420, 120, 370, 460, 'featured', { act: () => ui.nextFeatured() });
}

export function drawCollection(ui: UI): void {
  const { R, S, coll, chests } = ui;
  const { chosen } = chests;
  drawBg(ui, 0.72);
  R.text(S.collection, 400, 36, { align: 'center', bold: true, serif: true, size: 24, color: GOLD });
  R.button(20, 14, 90, 28, S.back, 'back', { act: () => ui.go('title') });
  CHAMP_ORDER.forEach((cid, at) => {
    const x = 24 + at * 63;
    const worn = coll.skinOf(cid);
    R.icon(icon(worn, 56), x, 56, 56);
    R.frame(x - 1, 55, 58, cid === chosen.champ ? '#ffffff' : GOLD_D);
    const own = skinsOf(cid).filter(({ id }) => coll.owned.has(id)).length;
    R.text(`${own}/4`, x + 54, 108, { align: 'right', bold: true, size: 10, color: own === 4 ? '#ffe070' : '#ffffff' });
    R.hit(x, 56, 56, 56, `champ${cid}`, {
      label: R.L(CHAMPS[cid]!.name),
      act: () => {
        chests.choose(cid, worn);
      },
    });
  });
  const look = lookOf(chosen.skin);
  const isOwn = coll.owned.has(chosen.skin);
  R.ctx.drawImage(ui.lazySplash(look, 480, 270), 30, 130);
  if (!isOwn) {
    fillBox(R.ctx, 'rgba(8,6,18,0.55)', 30, 130, 480, 270);
    lock(R.ctx, 270, 240, 60);
  }
  R.blocks.bevel(28, 128, 484, 274, GOLD, GOLD_D, 2);
  R.text(R.L(look.def.name), 532, 156, { bold: true, serif: true, size: 20, color: GOLD, most: 250 });
  const below = R.wrap(R.L(look.def.line), 532, 182, 240, { size: 12, color: '#f0e8f8' });
  const { champ } = look;
  R.text(R.whole(champ), 532, below + 14, { size: 11, color: '#c0b8d0', most: 250 });
  R.wrap(R.L(champ.story), 532, below + 34, 240, { size: 11, color: '#c0b8d0' });
  const isWorn = coll.skinOf(chosen.champ) === chosen.skin;
  R.button(532, 366, 236, 34, isWorn ? S.worn : isOwn ? S.wear : S.locked, 'wear', {
    disabled: !isOwn || isWorn,
    act: () => {
      coll.worn[chosen.champ] = chosen.skin;
      ui.saveColl();
    },
  });
  skinsOf(chosen.champ).forEach((skin, at) => {
    const x = 30 + at * 190;
    const has = coll.owned.has(skin.id);
    if (!has) R.ctx.globalAlpha = 0.45;
    R.ctx.drawImage(ui.lazySplash(lookOf(skin.id), 170, 120), x, 418);
    R.ctx.globalAlpha = 1;
    if (!has) lock(R.ctx, x + 85, 460, 30);
    R.blocks.bevel(x - 2, 416, 174, 124, skin.id === chosen.skin ? '#ffffff' : GOLD_D, undefined, 2);
    R.text(R.L(skin.def.name), x + 85, 556, { align: 'center', size: 10, bold: true, most: 168 });
    R.hit(x, 418, 170, 140, `skin${skin.id}`, {
      act: () => {
        chests.choose(skin.cid, skin.id);
      },
    });
  });
  R.button(600, 14, 180, 28, `${S.openChest} (${coll.chests.length})`, 'collChest', {
    disabled: !coll.chests.length,
    act: () => ui.openChests(),
  });
}

export function drawProfile(ui: UI): void {
  const { R, S, profile, coll } = ui;
  drawBg(ui, 0.72);
  R.button(20, 14, 90, 28, S.back, 'back', { act: () => ui.go('title') });
  R.panel(90, 56, 620, 500, { title: S.profile });
  const sums: readonly (readonly [string, string | number])[] = [
    [S.wins, profile.wins],
    [S.losses, profile.losses],
    [S.owned, `${coll.owned.size}/${ALL_SKINS.length}`],
  ];
  sums.forEach(([name, value], at) => {
    R.text(String(value), 200 + at * 200, 122, { align: 'center', bold: true, serif: true, size: 30, color: GOLD });
    R.text(name, 200 + at * 200, 142, { align: 'center', size: 11, color: '#c0b8d0' });
  });
  if (!profile.wins && !profile.losses) R.text(S.noMatches, 400, 172, { align: 'center', size: 11, color: '#ffe8b0' });
  CHAMP_ORDER.forEach((cid, at) => {
    const [x, y] = [120 + (at % 3) * 194, 188 + Math.floor(at / 3) * 88];
    const { w = 0, l = 0 } = profile.champ[cid] ?? {};
    R.icon(icon(coll.skinOf(cid), 64), x, y, 64);
    R.frame(x - 1, y - 1, 66, w + l ? GOLD : GOLD_D);
    R.text(R.L(CHAMPS[cid]!.name), x + 74, y + 18, { bold: true, size: 12 });
    R.text(`${w} : ${l}`, x + 74, y + 38, {
      bold: true,
      size: 15,
      color: w > l ? '#90ff9c' : w < l ? '#ff9080' : '#a8a0c0',
    });
    R.blocks.bar(x + 74, y + 50, 96, 6, w + l ? w / (w + l) : 0, '#58d068', w + l ? '#803028' : '#282238');
  });
}
