import { fillBox } from '#lib/canvas.ts';
import { pick as pickOne, shuffled } from '#lib/random.ts';
import { ability as abilityIcon, spell } from '../picture/icons.ts';
import { icon, lookOf } from '../picture/looks.ts';
import type { LaneName } from '../rules/types.ts';
import { CHAMP_ORDER, CHAMPS } from '../tables/champions.ts';
import { BOT_CHAT, BOT_NAMES, englishName } from '../tables/chat.ts';
import { skinsOf } from '../tables/skins.ts';
import { SPELL_ORDER, SPELLS } from '../tables/units.ts';
import type { UI } from '../ui.ts';
import { GOLD, GOLD_D } from '../view/measures.ts';
import { drawBg } from './hub.ts';
import { startMatch } from './match.ts';

/** What the player has chosen before a match, and who quarrels meanwhile. */
export interface Pick {
  cid: string;
  lane: LaneName | 'jungle' | undefined;
  spells: [string, string];
  diff: number;
  since: number;
  quarrel: { name: string; text: readonly string[]; at: number }[];
}

export function newPick(last?: Pick): Pick {
  const names = shuffled(
    Math.random,
    BOT_NAMES.map(([name]) => name),
  );
  // First everybody wants it, then one after the other gives in.
  const linesAbout = (topic: string) => BOT_CHAT.filter(({ about }) => about === topic);
  const lines = ['quarrel', 'yield'].flatMap((topic) => shuffled(Math.random, linesAbout(topic)));
  return {
    cid: last?.cid ?? pickOne(Math.random, ['tessany', 'ozmer', 'hollund']),
    lane: last?.lane,
    spells: last?.spells ?? ['flash', 'heal'],
    diff: last?.diff ?? 0,
    since: -1,
    quarrel: lines.map(({ text }, at) => ({ name: names[at % 4]!, text, at: 2.5 + at * 4.2 + Math.random() * 2 })),
  };
}

const lanes = [undefined, 'top', 'jungle', 'mid', 'bot'] as const;

export function drawSelect(ui: UI): void {
  const { R, S, pick, coll } = ui;
  if (pick.since < 0) pick.since = ui.t;
  drawBg(ui, 0.66);
  R.button(16, 12, 80, 26, S.back, 'back', { act: () => ui.go('title') });
  R.text(S.choose, 400, 32, { align: 'center', bold: true, serif: true, size: 22, color: GOLD });
  CHAMP_ORDER.forEach((cid, at) => {
    const [x, y] = [18 + (at % 3) * 72, 52 + Math.floor(at / 3) * 78];
    const { name, role } = CHAMPS[cid]!;
    R.icon(icon(coll.skinOf(cid), 64), x, y, 64);
    R.blocks.bevel(x - 2, y - 2, 68, 68, cid === pick.cid ? '#ffffff' : GOLD_D, undefined, 2);
    R.text(R.L(name), x + 32, y + 75, { align: 'center', size: 9, bold: cid === pick.cid, most: 70 });
    R.hit(x, y, 64, 76, `pick${cid}`, {
      label: `${R.whole(CHAMPS[cid]!)}\n${S.roles[role]}`,
      act: () => {
        pick.cid = cid;
      },
    });
  });
  const look = lookOf(coll.skinOf(pick.cid));
  const { champ } = look;
  R.ctx.drawImage(ui.lazySplash(look, 330, 250), 244, 52);
  R.blocks.bevel(242, 50, 334, 254, GOLD, GOLD_D, 2);
  fillBox(R.ctx, 'rgba(8,6,18,0.72)', 244, 262, 330, 40);
  R.text(R.L(champ.name), 254, 282, { bold: true, serif: true, size: 17, color: GOLD });
  R.text(R.L(champ.title), 254, 296, { size: 10, color: '#f0e8f8' });
  R.text(S.roles[champ.role], 564, 282, { align: 'right', bold: true, size: 11, color: '#ffe8a0' });
  // The wardrobe: only what is owned can be worn.
  const owned = skinsOf(pick.cid).filter(({ id }) => coll.owned.has(id));
  const turn = (step: number) => {
    const at = owned.findIndex(({ id }) => id === coll.skinOf(pick.cid));
    coll.worn[pick.cid] = owned[(at + step + owned.length) % owned.length]!.id;
    ui.saveColl();
  };
  R.button(244, 310, 30, 24, '◄', 'skinBack', { disabled: owned.length < 2, act: () => turn(-1) });
  R.button(544, 310, 30, 24, '►', 'skinNext', { disabled: owned.length < 2, act: () => turn(1) });
  R.text(`${S.costume}: ${R.L(look.def.name)} (${owned.length}/4)`, 409, 326, { align: 'center', size: 11, most: 260 });
  drawAbilities(ui);
  // Where, with what, and against whom.
  R.text(S.lane, 244, 358, { size: 11, color: '#c0b8d0' });
  lanes.forEach((lane, at) => {
    R.button(244 + at * 67, 364, 64, 26, lane ? S[lane] : S.auto, `lane${lane}`, {
      size: 10,
      isActive: pick.lane === lane,
      act: () => {
        pick.lane = lane;
      },
    });
  });
  R.text(S.level, 244, 412, { size: 11, color: '#c0b8d0' });
  S.levels.forEach((name, at) => {
    R.button(244 + at * 84, 418, 80, 26, name, `level${at}`, {
      size: 10,
      isActive: pick.diff === at,
      act: () => {
        pick.diff = at;
      },
    });
  });
  drawSpells(ui);
  R.button(590, 520, 194, 60, S.go, 'go', { size: 20, isActive: Math.sin(ui.t * 4) > 0, act: () => startMatch(ui) });
  drawQuarrel(ui);
}

function drawAbilities({ R, pick, S }: UI): void {
  const { abilities, passive, story } = CHAMPS[pick.cid]!;
  const x = 590;
  fillBox(R.ctx, 'rgba(10,8,24,0.7)', x - 4, 50, 202, 290);
  abilities.forEach((ability, slot) => {
    const y = 58 + slot * 44;
    R.icon(abilityIcon(ability.glyph, 36), x + 2, y, 36);
    R.frame(x + 2, y, 36, GOLD_D);
    R.text('QWER'[slot]!, x + 6, y + 11, { bold: true, size: 9, color: '#ffe8a0' });
    R.wrap(R.L(ability.name), x + 46, y + 15, 144, { bold: true, size: 11 });
    R.hit(x, y, 196, 40, `about${slot}`, { label: `${R.L(ability.name)}\n${R.fmtAbility(ability, 1)}` });
  });
  R.text(R.L(passive.name), x + 4, 246, { bold: true, size: 10, color: '#ffe8a0', most: 190 });
  const below = R.wrap(R.L(passive.desc), x + 4, 260, 190, { size: 10, color: '#d8d0e8' });
  R.wrap(R.L(story), x + 4, Math.max(below + 6, 300), 190, { size: 10, color: '#a8a0c0' });
  R.hit(x, 236, 196, 40, 'passive', { label: S.roles[CHAMPS[pick.cid]!.role] });
}

function drawSpells({ R, S, pick }: UI): void {
  R.text(S.spells, 590, 358, { size: 11, color: '#c0b8d0' });
  SPELL_ORDER.forEach((id, at) => {
    const [x, y] = [590 + (at % 5) * 39, 366 + Math.floor(at / 5) * 40];
    const chosen = pick.spells.indexOf(id);
    R.icon(spell(id, 34), x, y, 34);
    R.frame(x - 1, y - 1, 36, chosen >= 0 ? '#ffffff' : GOLD_D);
    if (chosen >= 0)
      R.text(chosen ? 'F' : 'D', x + 31, y + 31, { align: 'right', bold: true, size: 11, color: '#ffe070' });
    R.hit(x, y, 34, 34, `spell${id}`, {
      label: `${R.L(SPELLS[id]!.name)}\n${R.L(SPELLS[id]!.desc)}`,
      act: () => {
        if (chosen < 0) pick.spells = [pick.spells[1], id];
      },
    });
  });
}

/** Four others want the middle, too. */
function drawQuarrel(ui: UI): void {
  const { R, S, pick } = ui;
  const seconds = ui.t - pick.since;
  fillBox(R.ctx, 'rgba(10,8,24,0.7)', 18, 456, 558, 128);
  const said = pick.quarrel.filter(({ at }) => at < seconds).slice(-6);
  said.forEach(({ name, text }, at) => {
    const width = R.text(`${ui.lang === 'en' ? englishName(name) : name}: `, 30, 476 + at * 18, {
      bold: true,
      size: 11,
      color: '#a8d8ff',
    });
    R.text(R.L([text[0]!, text[1]!]), 34 + width, 476 + at * 18, { size: 11, most: 530 - width });
  });
  if (!said.length)
    R.text(
      ui.lang === 'en' ? 'Four people are entering and fixing their hair…' : 'Входят четверо и поправляют причёски…',
      30,
      476,
      { size: 11, color: '#a8a0c0' },
    );
  if (pick.lane === 'mid' && seconds > 3)
    R.text(`${S.mid}: ${ui.lang === 'en' ? 'yours. Somebody slams a door.' : 'ваш. Где-то хлопает дверь.'}`, 566, 578, {
      align: 'right',
      size: 10,
      color: '#ffe8a0',
    });
}
