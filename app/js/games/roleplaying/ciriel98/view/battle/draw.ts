/*
 * Paints a battle in two passes that share one BattleView. drawLayer works in 320 by 240 dots and
 * puts down the ground, the figures from back to front, then sparks and flash. drawScreen works in
 * 640 by 480, so figure positions are doubled there, and lays plates, one panel chosen by the
 * mode, and rising words over the stage. Menu, aim and result panels also append click boxes to
 * view.hits while they draw, and their hover handlers change view.sel. The one thing kept between
 * frames is the cached hair line of each picture.
 */
import type { Unit } from '../../rules/unit.ts';
import { ADVANTAGE, HAZARDS } from '../../tables/groups.ts';
import { SKILLS } from '../../tables/skills.ts';
import { bgFile, image } from '../art/art.ts';
import { centred, draw, measure, wrap } from '../font.ts';
import { Input } from '../input.ts';
import { BOX, bevel, cover, DIM, GOLD, INK, type Pen, row, SHADOW } from '../kit.ts';
import type { BattleView, Vis } from './battle-view.ts';
import { speakerName } from './clips.ts';

/**
 * Signs are characters of the game's own font, drawn by drawIcons. An id without an entry, such as
 * the 'aim' that bars adds, gets the fallback sign there.
 */
const icons: Readonly<Record<string, readonly [sign: string, colour: string]>> = {
  breach: ['б', '#ffa040'],
  poison: ['я', '#8ad050'],
  stun: ['о', '#f4e060'],
  fear: ['р', '#c8a0f0'],
  blind: ['т', '#8c8c9c'],
  calm: ['ш', '#a0d8f0'],
  saberOff: ['к', '#c8c8c8'],
  slow: ['м', '#88a8d8'],
  suppressed: ['г', '#d88aa8'],
  hacked: ['п', '#60e0d0'],
  rage: ['!', '#ff5040'],
  disarmed: ['-', '#d8c8a0'],
  deflect: ['»', '#c8f4e0'],
  evade: ['~', '#e0e0f0'],
  guard: ['+', '#a0c0e0'],
  cover: ['=', '#e8b080'],
};

// ── The stage, 320 by 240 ──

function frameOf(view: BattleView, vis: Vis): string {
  // The order of these checks is the priority: a hurt or fallen figure shows it even in the middle
  // of an animation, and an animation hides the ready and guard poses.
  if (vis.hurtT > 0 || vis.down) return 'hurt';
  if (vis.anim) {
    const { frame, t, d } = vis.anim;
    // The first 40 % of an attack is the wind-up: with d = 0.5 the picture changes at t = 0.2.
    // Other animations have one frame, named as it is.
    return frame === 'attack' ? (t < d * 0.4 ? 'attack0' : 'attack1') : frame;
  }
  if (view.hero?.id === vis.id && view.mode !== 'play') return 'ready';
  if (view.b.unit(vis.id)?.guard) return 'guard';
  // The slot shifts the phase so that neighbours don't breathe in step: at t = 1, slot 0 gives
  // floor(1.6) = 1, while slot 1 gives floor(2.0) % 2 = 0.
  return `idle${Math.floor(view.t * 1.6 + vis.slot * 0.4) % 2}`;
}

function drawUnit(view: BattleView, pen: Pen, vis: Vis): void {
  if (vis.alpha <= 0) return;
  const picture = view.sprite(vis, frameOf(view, vis));
  const shake = vis.hurtT > 0 ? Math.sin(view.t * 70) * 2 : 0;
  // Flyers bob only while they are in the back row.
  const hover = vis.fly && vis.row === 'back' ? Math.sin(view.t * 3 + vis.slot) * 3 : 0;
  const x = Math.round(vis.x + vis.off + shake);
  const y = Math.round(vis.y + vis.offY + hover);
  pen.fillStyle = 'rgba(0,0,0,0.35)';
  pen.beginPath();
  // The shadow takes vis.y without offY or hover, so it stays on the ground when the figure leaps
  // or floats. An end angle of 7 is just past a full turn and closes the ellipse.
  pen.ellipse(x, Math.round(vis.y) + 1, picture.width * 0.3, 4, 0, 0, 7);
  pen.fill();
  pen.globalAlpha = vis.alpha;
  // A fallen figure is turned a quarter, the party clockwise and the others the opposite way.
  // Beasts stay upright and show only the hurt frame.
  if (vis.down && !vis.beast) {
    pen.save();
    pen.translate(x, y);
    pen.rotate(vis.side === 'party' ? Math.PI / 2 : -Math.PI / 2);
    pen.drawImage(picture, -picture.width + 18, -picture.height / 2 - 6);
    pen.restore();
  } else pen.drawImage(picture, Math.round(x - picture.width / 2), y - picture.height + 2);
  // Adding the picture to what is already there brightens its own dots and leaves the transparent
  // ones alone. The mode must go back to source-over, or later drawing would add up too.
  if (vis.flash > 0) {
    pen.globalCompositeOperation = 'lighter';
    pen.drawImage(picture, Math.round(x - picture.width / 2), y - picture.height + 2);
    pen.globalCompositeOperation = 'source-over';
  }
  pen.globalAlpha = 1;
}

/** The place; in wider windows its mirror image on both sides, and in higher ones its edges drawn out. */
function drawGround(pen: Pen, ground: HTMLCanvasElement, shaken: number): void {
  // The vertical shift of the transform is the room above the stage. It is used directly as a
  // length below, which counts on one unit being one pixel of this canvas.
  const above = pen.getTransform().f;
  const lower = pen.canvas.height - above;
  pen.imageSmoothingEnabled = true;
  // The turned copies meet the middle one at its edges: the middle covers -4 to 324, the left copy
  // -332 to -4 and the right one 324 to 652.
  for (const [from, turn] of [
    [-8, -1],
    [648, -1],
    [0, 1],
  ] as const) {
    pen.save();
    pen.translate(from + shaken, 0);
    pen.scale(turn, 1);
    // The picture is laid 4 dots over each side, more than the 3 that the shaking moves it, so no
    // bare strip opens at the edge.
    pen.drawImage(ground, 0, 0, 640, 480, -4, -31, 328, 246);
    // The last ten rows are stretched from 214 to the bottom. The picture ends at 215, and the one
    // dot of overlap hides the seam.
    pen.drawImage(ground, 0, 470, 640, 10, -4, 214, 328, lower - 214);
    // The picture already begins at -31, so only room beyond that is filled: with 50 above, a
    // strip of 19 from -50 to -31.
    if (above > 31) pen.drawImage(ground, 0, 0, 640, 10, -4, -above, 328, above - 31);
    pen.restore();
  }
  // Figures drawn after this need hard pixel edges again.
  pen.imageSmoothingEnabled = false;
}

export function drawLayer(view: BattleView, pen: Pen): void {
  const shaken = view.shake > 0 ? Math.round(Math.sin(view.t * 60) * 3) : 0;
  // While the group's own picture can't be had, the yard by day stands in. The `!` counts on that
  // one being there.
  const ground = image(bgFile(view.b.group.bg, view.daytime)) ?? image(bgFile('yard', 'day'))!;
  drawGround(pen, ground, shaken);
  cover(pen, 'rgba(10,8,18,0.25)');
  // Figures lower on the stage are nearer and must be painted later to cover those behind. The
  // spread makes a copy, so the order of view.vis is untouched.
  const standing = [...view.vis.values()].sort((one, other) => one.y - other.y);
  for (const vis of standing) drawUnit(view, pen, vis);
  view.sparks.draw(pen);
  // The opacity is twice the flash: 0.3 gives 0.6, and from 0.5 up the screen is fully covered.
  if (view.flash > 0) {
    cover(pen, `rgba(200,255,235,${view.flash * 2})`);
  }
}

// ── Plates, 640 by 480 ──

function bars(view: BattleView, pen: Pen, vis: Vis): void {
  if (vis.side === 'party' || vis.alpha <= 0 || vis.down) return;
  // Stage dots are doubled for the screen, and 26 is half the bar's 52. The floor of 50 keeps the
  // bars of tall figures below the timeline plate, which ends at 42.
  const [x, y] = [vis.x * 2 - 26, Math.max(50, (vis.y - vis.shape.h) * 2 - 8)];
  pen.fillStyle = '#0c0814';
  pen.fillRect(x - 1, y - 1, 54, 6);
  pen.fillStyle = '#3c2430';
  pen.fillRect(x, y, 52, 4);
  pen.fillStyle = vis.hp / vis.maxhp > 0.35 ? '#d8604c' : '#ffb040';
  // Rounding up leaves a visible dot for whoever still has health: 1 of 100 is 0.52, drawn as 1.
  pen.fillRect(x, y, Math.ceil((52 * vis.hp) / vis.maxhp), 4);
  const unit = view.b.unit(vis.id);
  drawIcons(pen, [...view.statusIcons(unit), ...(unit?.aims ? ['aim'] : [])], x, y - 15);
}

function drawIcons(pen: Pen, ids: readonly string[], x: number, y: number): void {
  for (const [at, id] of ids.entries()) {
    const [sign, colour] = icons[id] ?? ['ц', '#ff6040'];
    pen.fillStyle = '#140e1c';
    pen.fillRect(x + at * 13, y, 12, 13);
    draw(pen, 'text', sign, x + at * 13 + 3, y - 2, colour);
  }
}

/** The upper part of the head, as on a stamp. */
function drawFace(view: BattleView, pen: Pen, id: string, x: number, y: number): void {
  const vis = view.vis.get(id);
  if (!vis) return;
  const picture = view.sprite(vis, 'idle0');
  const isHuman = !vis.beast;
  // The cut is 28 wide and off centre: it starts 6 left of the middle for the party and 22 left
  // for the others, which mirrors it. Beasts are cut near the right edge of the picture, or from 0
  // if it is narrower than 30.
  const left = isHuman
    ? Math.round(picture.width / 2) - (vis.side === 'party' ? 6 : 22)
    : Math.max(0, picture.width - 30);
  const top = isHuman ? headOf(picture) : Math.round(picture.height * 0.12);
  pen.imageSmoothingEnabled = false;
  // Exactly twofold enlargement keeps the pixels even, and 56 by 22 leaves a rim of one dot inside
  // the timeline's 58 by 24 cell.
  pen.drawImage(picture, left, top, 28, 11, x + 1, y + 1, 56, 22);
}

/** Where a figure's hair begins: some are taller. */
const tops = new WeakMap<HTMLCanvasElement, number>();
function headOf(picture: HTMLCanvasElement): number {
  // Reading pixels back is slow, so each canvas is measured once. A canvas repainted in place
  // would keep its old value.
  const known = tops.get(picture);
  if (known !== undefined) return known;
  const { data } = picture.getContext('2d')!.getImageData(0, 0, picture.width, picture.height);
  // Every fourth byte is opacity, and pixels run row by row, so the first non-zero one lies in the
  // topmost painted row. At width 40, byte 1923 is pixel 480, row 12, which gives 15 after the 3
  // are added. An empty picture finds -1 and ends up at 2.
  const first = data.findIndex((value, at) => at % 4 === 3 && value > 0);
  const top = Math.floor(first / 4 / picture.width) + 3;
  tops.set(picture, top);
  return top;
}

function drawTimeline(view: BattleView, pen: Pen): void {
  const ids = view.timelineIds();
  bevel(pen, 8, 8, 624, 34, 'rgba(14,10,24,0.88)', '#8a7a60', '#2a2018');
  draw(pen, 'text', 'Очередь', 18, 17, DIM, SHADOW);
  for (const [at, id] of ids.entries()) {
    const unit = view.b.unit(id);
    // An id without a unit leaves its cell empty; the others keep their places.
    if (!unit) continue;
    // Nine cells fit: the ninth begins at 568 and ends at 626, inside the plate's edge at 632.
    const x = 80 + at * 61;
    const isParty = unit.side === 'party';
    // Colour tells the side, and the brighter shade marks whoever is first in the queue.
    pen.fillStyle = isParty ? (at === 0 ? '#3f7f8c' : '#2c4c5c') : at === 0 ? '#94483c' : '#5c3438';
    pen.fillRect(x, 13, 58, 24);
    pen.fillStyle = view.marked.has(id) ? GOLD : '#00000066';
    pen.fillRect(x, 35, 58, 2);
    drawFace(view, pen, id, x, 13);
  }
}

function drawHazardLabel(view: BattleView, pen: Pen): void {
  const { hazard, group } = view.b;
  // A 'brace' hazard stays unlabelled until view.braceShown is set; other hazards are named from
  // the start.
  if (hazard && (hazard !== 'brace' || view.braceShown)) {
    const { name } = HAZARDS[hazard]!;
    const y = hazard === 'brace' ? 90 : 166;
    pen.fillStyle = 'rgba(10,6,8,0.75)';
    pen.fillRect(6, y, measure('text', name) + 12, 18);
    draw(pen, 'text', name, 12, y + 1, view.hazardHint ? '#ffb090' : '#c8a890', SHADOW);
  }
  if (!group.pulse) return;
  const left = view.b.untilPulse;
  const text = `${group.pulse.name}: ${left === 1 ? 'сейчас' : `через ${left}`}`;
  const width = measure('text', text) + 14;
  pen.fillStyle = left === 1 ? 'rgba(120,40,20,0.85)' : 'rgba(10,6,8,0.75)';
  pen.fillRect(634 - width, 48, width, 18);
  // The plate begins at 634 - width, so the text gets half of the 14 spare dots on either side.
  draw(pen, 'text', text, 641 - width, 49, left === 1 ? '#ffe0a0' : '#d8c8a0', SHADOW);
}

function drawSpeech(view: BattleView, pen: Pen): void {
  const { speech } = view;
  if (!speech) return;
  const name = speakerName(speech.who);
  // The name is part of the wrapped text, so it counts towards the width of the first line. The
  // 420 leave 10 dots of margin on both sides of the plate.
  const lines = wrap('text', name ? `${name}: ${speech.text}` : speech.text, 420);
  bevel(pen, 100, 86, 440, 10 + 16 * lines.length, 'rgba(14,20,14,0.96)', '#7a9a6a', '#1a2a18');
  for (const [at, text] of lines.entries()) draw(pen, 'text', text, 110, 91 + 16 * at, '#d8f0c8', SHADOW);
}

function drawPops(view: BattleView, pen: Pen): void {
  for (const { text, col, x, y, t, life } of view.pops) {
    const k = t / life;
    // Words stay solid for 70 % of their life and then fade: at k = 0.85 the opacity is 0.15 / 0.3
    // = 0.5. Meanwhile they climb from 24 to 46 dots above their point.
    pen.globalAlpha = k <= 0.7 ? 1 : Math.max(0, (1 - k) / 0.3);
    centred(pen, 'bold', text, x, y - 24 - 22 * k, col, '#05030a');
  }
  // Without this reset the banner would take on the opacity of the last word.
  pen.globalAlpha = 1;
  if (view.mode !== 'play' || !view.banner) return;
  const width = measure('bold', view.banner) + 24;
  const x = Math.round(320 - width / 2);
  bevel(pen, x, 58, width, 22, 'rgba(18,12,28,0.92)', '#8a7a60', '#2a2018');
  draw(pen, 'bold', view.banner, x + 12, 61, GOLD, SHADOW);
}

function drawIntro(view: BattleView, pen: Pen): void {
  const { group, advantage } = view.b;
  // Without an advantage the lookup uses an empty key, and a missing entry becomes an empty line.
  const text = ADVANTAGE[advantage ?? ''] ?? '';
  const width = Math.max(measure('bold', group.name), measure('text', text)) + 48;
  const x = Math.round(320 - width / 2);
  bevel(pen, x, 140, width, 52, 'rgba(14,10,24,0.94)', '#d8b884', '#4a3020');
  centred(pen, 'bold', group.name, 320, 148, GOLD, SHADOW);
  const colour = { party: '#a8e8a0', enemy: '#ff9a80' }[advantage ?? ''] ?? INK;
  centred(pen, 'text', text, 320, 168, colour, SHADOW);
  const lines = wrap('text', group.tip, 420);
  // There is room for three lines of tip: 378 + 40 + 51 is 469 of the 480.
  bevel(pen, 90, 378, 460, 40 + 17 * lines.length, ...BOX);
  for (const [at, line] of lines.entries()) centred(pen, 'text', line, 320, 388 + 17 * at, INK, SHADOW);
  centred(pen, 'text', Input.told('Enter: начать', view.device), 320, 394 + 17 * lines.length, DIM, SHADOW);
}

function drawParty(view: BattleView, pen: Pen): void {
  const heroes = [...view.vis.values()].filter(({ side }) => side === 'party');
  bevel(pen, 372, 378, 260, 94, ...BOX);
  for (const [at, vis] of heroes.entries()) {
    // The `!` relies on every party figure in view.vis having a unit in the fight.
    const unit = view.b.unit(vis.id)!;
    const y = 383 + at * 21;
    if (view.hero === unit && view.mode !== 'play') {
      pen.fillStyle = '#3f7f8c55';
      pen.fillRect(376, y, 252, 20);
    }
    draw(pen, 'text', vis.name, 382, y + 2, vis.hp > 0 ? INK : '#c86050', SHADOW);
    // Health comes from the figure on the stage, while force below comes from the unit. Rounding
    // up shows 1 rather than 0 for someone with 0.4 left.
    draw(pen, 'text', `${Math.ceil(vis.hp)}`, 456, y + 2, vis.hp < vis.maxhp * 0.3 ? '#ff8060' : INK, SHADOW);
    for (const [x, w, share, colour] of [
      [484, 62, vis.hp / vis.maxhp, '#7cc070'],
      [552, 36, unit.maxfp ? unit.fp / unit.maxfp : 0, '#6ab0d8'],
    ] as const) {
      pen.fillStyle = '#241c2c';
      pen.fillRect(x, y + 7, w, 6);
      pen.fillStyle = colour;
      pen.fillRect(x, y + 7, Math.round(w * Math.max(0, Math.min(1, share))), 6);
    }
    // Three icons are all that fit: 592 + 3 * 13 = 631, and the plate ends at 632.
    drawIcons(pen, view.statusIcons(unit).slice(0, 3), 592, y + 4);
  }
}

function drawMenu(view: BattleView, pen: Pen): void {
  const { list, mode, sel } = view;
  // The same panel serves three modes. The command mode moves sel.cat; skill and talk move
  // sel.cmd, and the hover handler below has to make the same choice.
  const index = mode === 'cmd' ? sel.cat : sel.cmd;
  bevel(pen, 8, 318, 356, 154, ...BOX);
  const title =
    mode === 'cmd'
      ? (view.hero?.name ?? '')
      : mode === 'talk'
        ? (view.b.ask?.text ?? 'О чём?')
        : (view.cats[sel.cat]?.name ?? '');
  const head = wrap('bold', title, 330);
  for (const [at, text] of head.entries()) draw(pen, 'bold', text, 20, 323 + at * 16, GOLD, SHADOW);
  const top = 325 + head.length * 16;
  const hint =
    mode === 'skill'
      ? view.cmdList[sel.cmd]?.about
      : mode === 'cmd'
        ? Input.told('Стрелки и Enter. Esc: назад или меню', view.device)
        : '';
  const about = hint ? wrap('text', hint, 332) : [];
  // At least one line is kept free at the foot even without a hint, so that the rows don't run to
  // the plate's edge.
  const foot = 466 - 16 * Math.max(1, about.length);
  // With one line of title and one of hint, top is 341 and foot 450, so floor(103 / 20) = 5 rows
  // fit.
  const room = Math.floor((foot - 6 - top) / 20);
  // Scrolls just far enough to keep the selection as the last visible row. With 5 rows and 8
  // entries, index 6 starts at 2. The outer limit holds the start at 0 for early selections and
  // for short lists.
  const from = Math.max(0, Math.min(index - room + 1, list.length - room));
  for (const [at, entry] of list.slice(from, from + room).entries()) {
    const place = from + at;
    const y = top + at * 20;
    const command = mode === 'skill' ? view.cmdList[place] : undefined;
    // An entry that can be used shows its cost, if it has one; a barred one shows the reason
    // instead.
    const note = entry.enabled ? (command?.cost ? `${command.cost} Силы` : '') : (entry.why ?? '');
    row(pen, entry.name, 14, y, 344, { isLit: place === index, isEnabled: entry.enabled, note });
    // The click carries no row of its own: it sends Enter, so the hover must have moved the
    // selection here first.
    view.hits.push({
      x: 14,
      y,
      w: 344,
      h: 20,
      fn: () => view.key('Enter'),
      hover: () => {
        sel[mode === 'cmd' ? 'cat' : 'cmd'] = place;
      },
    });
  }
  for (const [at, text] of about.entries()) draw(pen, 'text', text, 20, foot + 16 * at, DIM, SHADOW);
}

/** What somebody who looks closely sees before the blow. */
function outlook(view: BattleView, command: string, unit: Unit | undefined): string {
  // Only enemies are judged in detail. One's own people show health alone, and a target that is no
  // unit, such as a row, shows nothing.
  if (unit?.side !== 'enemy') return unit ? `${Math.ceil(unit.hp)} из ${unit.maxhp}` : '';
  const skill = SKILLS[command];
  const factor = skill && skill.type !== 'none' ? view.b.mult(unit, skill.type) : 1;
  // Zero has to be tested first, since it is also below 1 and would otherwise read as mere
  // resistance.
  const word = factor === 0 ? 'не возьмёт' : factor > 1 ? 'слабое место' : factor < 1 ? 'держит удар' : '';
  const isPush = skill?.effect === 'push';
  return [`${Math.ceil(unit.hp)} из ${unit.maxhp}`, unit.aims ? 'целится' : '', word, isPush ? view.pushHint(unit) : '']
    .filter(Boolean)
    .join(' · ');
}

function drawAim(view: BattleView, pen: Pen): void {
  const { pending, tgts, sel, t } = view;
  const target = tgts[sel.tgt];
  if (!pending || !target) return;
  // Each target gets its own box of 68 by 100 around its doubled position, including targets that
  // are rows or choices rather than units.
  for (const id of tgts) {
    const { x, y } = view.tpos(id);
    view.hits.push({
      x: x * 2 - 34,
      y: y * 2 - 92,
      w: 68,
      h: 100,
      fn: () => view.clickTarget(id),
      hover: () => {
        sel.tgt = tgts.indexOf(id);
      },
    });
  }
  const marked = view.marked;
  // Arrows go over everything the blow would reach; with nothing marked, over the chosen target
  // alone.
  for (const id of marked.size ? [...marked] : [target]) {
    const { x, y } = view.tpos(id);
    const high = view.vis.get(id)?.shape.h ?? 40;
    const top = (y - high) * 2 - 26 + Math.sin(t * 7) * 3;
    pen.fillStyle = GOLD;
    pen.beginPath();
    pen.moveTo(x * 2 - 8, top);
    pen.lineTo(x * 2 + 8, top);
    pen.lineTo(x * 2, top + 10);
    pen.fill();
  }
  const unit = view.b.unit(target);
  const names: Readonly<Record<string, string>> = {
    front: 'передний ряд',
    back: 'задний ряд',
    fast: 'будет быстро',
    clean: 'будет чисто',
  };
  const seen = outlook(view, pending.id, unit);
  // Targets without a unit take their words from the table above, and an id in neither leaves the
  // name empty.
  const text = `${pending.name}: ${unit?.name ?? names[target] ?? ''}${seen ? ` · ${seen}` : ''}`;
  bevel(pen, 8, 346, 624, 26, ...BOX);
  draw(pen, 'text', text, 20, 351, INK, SHADOW);
}

function drawResult(view: BattleView, pen: Pen): void {
  const { b, res, resultOptions, sel } = view;
  // String() turns an unset outcome into an ordinary key, which then finds no title.
  const title = { win: 'Бой окончен', end: 'Разошлись', lose: 'Все прилегли' }[String(b.over)] ?? '';
  const lines = res
    ? [`Опыт: ${res.xp}`, `Кредиты: ${res.credits}`, ...(res.talked ? [`Договорились: ${res.talked}`] : [])]
    : [];
  if (b.over === 'lose') lines.push('Ничего страшного. Полежали, встали.');
  if (b.bet) {
    const sum = b.betResult();
    // Only a gain needs its sign added: a loss already carries a minus, and zero stands bare.
    lines.push(`Пари: ${sum > 0 ? '+' : ''}${sum}`);
  }
  // The widest line or option sets the plate, with 50 to spare, but it is no narrower than 260.
  const width = Math.max(
    260,
    ...[...lines, ...resultOptions.map(({ name }) => name)].map((text) => measure('text', text) + 50),
  );
  const x = Math.round(320 - width / 2);
  const h = 44 + (lines.length + resultOptions.length) * 20;
  const y = 130;
  bevel(pen, x, y, width, h, ...BOX);
  centred(pen, 'bold', title, 320, y + 8, GOLD, SHADOW);
  for (const [at, text] of lines.entries()) centred(pen, 'text', text, 320, y + 30 + at * 20, INK, SHADOW);
  for (const [at, { name, fn }] of resultOptions.entries()) {
    const top = y + 34 + (lines.length + at) * 20;
    row(pen, name, x + 8, top, width - 16, { isLit: at === sel.cmd });
    view.hits.push({
      x: x + 8,
      y: top,
      w: width - 16,
      h: 20,
      fn,
      hover: () => {
        sel.cmd = at;
      },
    });
  }
}

/**
 * The order is the layering: health bars go first so that plates cover them, and words and speech
 * last so that no panel hides them. A mode absent from the table, such as 'play', has no panel.
 * The party plate is skipped in the intro, where the tip box takes up the same strip.
 */
export function drawScreen(view: BattleView, pen: Pen): void {
  for (const vis of view.vis.values()) bars(view, pen, vis);
  drawTimeline(view, pen);
  drawHazardLabel(view, pen);
  if (view.mode !== 'intro') drawParty(view, pen);
  const panels: Readonly<Record<string, (view: BattleView, pen: Pen) => void>> = {
    intro: drawIntro,
    cmd: drawMenu,
    skill: drawMenu,
    talk: drawMenu,
    target: drawAim,
    result: drawResult,
  };
  panels[view.mode]?.(view, pen);
  drawPops(view, pen);
  drawSpeech(view, pen);
}
