/** Who one is, what one can do, and what is left to be done. */
import { COL } from '../../picture/palette.ts';
import { clear, line, type Pen } from '../../picture/shapes.ts';
import { skillIcon } from '../../picture/skill-icons.ts';
import { skillLevel, xpFor } from '../../rules/character.ts';
import { FONT } from '../../rules/core.ts';
import { addStatPoint, canLearn, classSkills, learnSkill } from '../../rules/learning.ts';
import { q } from '../../rules/progress.ts';
import type { Game, QuestId, StatKey } from '../../rules/types.ts';
import { CLASSES } from '../../tables/classes.ts';
import { QUEST_MAP, QUESTS } from '../../tables/quests.ts';
import { TREES } from '../../tables/skills.ts';
import type { UI } from '../../ui.ts';
import { bevel, inR, text, wrap } from '../hud.ts';
import { beginPanel, btn, closeBtn, LX, PW, RX } from './base.ts';

/**
 * The order here is the order of the rows, and the key also names the hit of the plus button.
 */
const stats: readonly (readonly [StatKey, string])[] = [
  ['str', 'Сила'],
  ['dex', 'Ловкость'],
  ['vit', 'Живучесть'],
  ['ene', 'Энергия'],
];
const whole = (value: number) => Math.round(value).toLocaleString('ru');

/**
 * Painting and input are one pass: every control is drawn and registered with ui.hits together, so
 * a plus button that is not drawn cannot be clicked either.
 */
export function drawCharacter(ui: UI, c: Pen, game: Game): void {
  const { char, hero } = game;
  const { x, y } = beginPanel(ui, c, 'left', 'dark');
  const { st } = hero;
  text(c, char.name, x + PW / 2, y + 30, COL.gold, { size: 18, align: 'center', bold: true });
  text(
    c,
    `${CLASSES[char.cls].name}, уровень ${char.level}${char.hc ? ', одна жизнь' : ''}`,
    x + PW / 2,
    y + 48,
    char.hc ? COL.red : COL.tan,
    { size: 12, align: 'center' },
  );
  text(c, `Опыт ${whole(char.xp)}`, x + 20, y + 70, COL.white, { size: 12 });
  text(c, `Дальше ${whole(xpFor(char.level + 1))}`, x + PW - 20, y + 70, COL.dim, { size: 12, align: 'right' });
  // The offsets left and top count from the panel's corner. The name sits at the left edge and the
  // value is aligned to the right one.
  const row = (left: number, top: number, width: number, name: string, value: string, colour: string = COL.white) => {
    c.fillStyle = 'rgba(8,6,6,.6)';
    c.fillRect(x + left, y + top, width, 20);
    bevel(c, x + left, y + top, width, 20, '#14100c', '#5c5038');
    text(c, name, x + left + 6, y + top + 14, COL.tan, { size: 12 });
    text(c, value, x + left + width - 6, y + top + 14, colour, { size: 13, align: 'right' });
  };
  for (const [at, [key, name]] of stats.entries()) {
    const top = 82 + at * 44;
    // Blue means that the value in force is above the hero's own points, which are kept apart in
    // char.
    row(18, top, 118, name, whole(st[key]), st[key] > char[key] ? COL.blue : COL.white);
    // The row itself is already drawn at this point; only the plus button is left out when there
    // are no points to spend.
    if (char.statPts <= 0) continue;
    const r = { x: x + 139, y: y + top, w: 20, h: 20 };
    c.fillStyle = inR(ui.mx, ui.my, r) ? '#8a6a24' : '#5a4418';
    c.fillRect(r.x, r.y, r.w, r.h);
    bevel(c, r.x, r.y, r.w, r.h, '#e0c070', '#1a140c');
    text(c, '+', r.x + 10, r.y + 16, '#fff0b0', { size: 18, align: 'center', bold: true });
    ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, `stat-${key}`, {
      act: () => void addStatPoint(game, key),
    });
  }
  const pair = ([low, high]: readonly [number, number]) => `${whole(low)}–${whole(high)}`;
  row(168, 82, 134, 'Урон', pair(st.dmg));
  // One row serves two purposes: the range of throwing damage if there is one, otherwise the
  // attack time with two decimals and a comma, so 1.2 reads 1,20.
  row(168, 104, 134, st.tdmg ? 'Бросок' : 'Удар, с', st.tdmg ? pair(st.tdmg) : st.atk.toFixed(2).replace('.', ','));
  row(168, 126, 134, 'Меткость', whole(st.ar));
  row(168, 148, 134, 'Защита', whole(st.def));
  row(168, 170, 134, 'Щит', `${whole(st.block)}%`);
  row(168, 214, 134, 'Здоровье', `${whole(hero.hp)}/${whole(hero.hpMax)}`);
  row(168, 236, 134, 'Мана', `${whole(hero.mp)}/${whole(hero.mpMax)}`);
  row(168, 258, 134, 'Силы', `${whole(hero.sp)}/${whole(hero.spMax)}`);
  // Two columns filled row by row. Poison, at index 3, lands in column 1 and row 1, that is at 168
  // and 312. A resistance below zero turns red instead of its own colour.
  for (const [at, [key, name, colour]] of (
    [
      ['fire', 'Огонь', '#ff8050'],
      ['cold', 'Холод', '#80c8ff'],
      ['light', 'Молния', '#f0e070'],
      ['poison', 'Яд', '#70d040'],
    ] as const
  ).entries())
    row(
      18 + (at % 2) * 150,
      290 + Math.floor(at / 2) * 22,
      at % 2 ? 134 : 141,
      name,
      `${whole(st.res[key])}%`,
      st.res[key] < 0 ? COL.red : colour,
    );
  if (char.statPts > 0) text(c, `Свободных очков: ${char.statPts}`, x + 20, y + 356, COL.gold, { size: 13 });
  text(c, CLASSES[char.cls].info, x + 20, y + 380, COL.dim, { size: 11 });
  closeBtn(ui, c, LX, () => ui.pages.close('left'));
}

/**
 * Shows one tree at a time, the one kept in ui.pages, so it is still chosen when the panel is
 * opened again.
 */
export function drawSkills(ui: UI, c: Pen, game: Game): void {
  const { char, hero } = game;
  const { x, y } = beginPanel(ui, c, 'right', 'dark');
  const names = TREES[char.cls];
  for (const [at, name] of names.entries())
    btn(
      c,
      { x: x + 12 + at * 99, y: y + 12, w: 97, h: 24 },
      name,
      ui,
      () => ui.pages.showTree(at),
      ui.pages.tree === at,
    );
  // Turns a skill's row and column into its icon's square. Row 2, column 1 lies 136 to the right
  // of the panel's corner and 158 below it.
  const spot = ({ row, col }: { row: number; col: number }) => ({
    x: x + 38 + col * 98,
    y: y + 46 + row * 56,
    w: 46,
    h: 46,
  });
  const skills = classSkills(char.cls).filter(({ tree }) => tree === ui.pages.tree);
  // All connecting lines are drawn before the first icon, so that no line crosses a picture.
  for (const skill of skills)
    for (const need of skill.needs ?? []) {
      // Only skills of the shown tree are searched, so a need from elsewhere would get no line.
      const from = skills.find(({ id }) => id === need);
      if (!from) continue;
      const [a, b] = [spot(from), spot(skill)];
      // A single point of the hero's own in the needed skill lights the line.
      const isOpen = (char.skills[need] ?? 0) > 0;
      // The line leaves the lower edge of the needed skill, turns sideways 5 above the dependent
      // one, and enters that from the top at its middle.
      const middle = b.y - 5;
      line(
        c,
        isOpen ? '#b89c58' : 'rgba(20,16,12,.9)',
        3,
        [a.x + 23, a.y + 46],
        [a.x + 23, middle],
        [b.x + 23, middle],
        [b.x + 23, b.y],
      );
    }
  for (const skill of skills) {
    const r = spot(skill);
    // These are the points spent. The level below comes from skillLevel and may be higher, in
    // which case it is written in blue.
    const points = char.skills[skill.id] ?? 0;
    // Decides only how the icon looks; the click goes to learnSkill either way.
    const mayLearn = char.skillPts > 0 && canLearn(game, skill.id);
    // Faded as long as nothing is spent and nothing can be. The alpha goes back to 1 right after
    // the picture, or frame and text would fade too.
    c.globalAlpha = points || mayLearn ? 1 : 0.45;
    c.drawImage(skillIcon(skill.id, 46), r.x, r.y, 46, 46);
    c.globalAlpha = 1;
    // The frame of a skill that can be learned pulses: 0.7 plus or minus 0.3 gives an opacity
    // between 0.4 and 1.
    bevel(
      c,
      r.x - 1,
      r.y - 1,
      48,
      48,
      mayLearn ? clear('#ffe080', 0.7 + 0.3 * Math.sin(ui.t * 4)) : '#7a6a48',
      mayLearn ? '#c09840' : '#14100c',
    );
    const level = skillLevel(hero, skill.id);
    if (level)
      text(c, String(level), r.x + 62, r.y + 30, level > points ? COL.blue : COL.white, {
        size: 15,
        align: 'center',
        bold: true,
      });
    // The table runs from key to skill, so it is searched backwards. If several keys hold the same
    // skill, only the first found is shown.
    const key = Object.keys(char.hot).find((one) => char.hot[one] === skill.id);
    if (key) text(c, key, r.x + 44, r.y + 12, '#e0d0a0', { size: 10, align: 'right' });
    if (inR(ui.mx, ui.my, r)) ui.tips.skill(skill.id, r.x + 23, r.y);
    ui.hits.hit({ x: r.x, y: r.y, width: 46, height: 46 }, `skill-${skill.id}`, {
      act: () => void learnSkill(game, skill.id),
    });
  }
  text(c, `Очков умений: ${char.skillPts}`, x + 18, y + 396, char.skillPts ? COL.gold : COL.dim, { size: 13 });
  text(c, 'F1–F8 над картинкой: запомнить', x + 18, y + 413, COL.dim, { size: 11 });
  closeBtn(ui, c, RX, () => ui.pages.close('right'));
}

/**
 * A quest's stage doubles as the index into its log, so the text below the signs follows progress
 * without any further table.
 */
export function drawQuests(ui: UI, c: Pen, game: Game): void {
  const { x, y } = beginPanel(ui, c, 'left', 'dark', 'Задания');
  for (const [at, { id, name, log }] of QUESTS.entries()) {
    // Three to a row, 92 apart. The fifth quest, index 4, stands at 118 and 140 from the panel's
    // corner.
    const r = { x: x + 26 + (at % 3) * 92, y: y + 48 + Math.floor(at / 3) * 92, w: 84, h: 84 };
    const stage = q(game, id);
    // The last log entry stands for the finished quest: with four entries, stage 3 or above is
    // done.
    const isDone = stage >= log.length - 1;
    c.fillStyle = ui.pages.quest === id ? 'rgba(106,84,36,.85)' : 'rgba(8,6,6,.66)';
    c.fillRect(r.x, r.y, r.w, r.h);
    bevel(c, r.x, r.y, r.w, r.h, inR(ui.mx, ui.my, r) ? '#e0c070' : '#8a7a52', '#14100c', 2);
    questSign(c, id, r.x + 42, r.y + 46, stage > 0, isDone);
    if (isDone) line(c, '#60c050', 4, [r.x + 60, r.y + 66], [r.x + 66, r.y + 73], [r.x + 77, r.y + 58]);
    if (inR(ui.mx, ui.my, r)) ui.tips.say(name, r.x + 42, r.y - 4);
    ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, `quest-${id}`, { act: () => ui.pages.showQuest(id) });
  }
  const { name, log } = QUEST_MAP[ui.pages.quest];
  text(c, name, x + 24, y + 254, COL.gold, { size: 15, bold: true });
  // The font must be set before wrap is called, because wrap gets only the canvas, the text and a
  // width to measure with. It has to match the size 13 used for drawing.
  c.font = `13px ${FONT}`;
  // A stage without a log entry gives an empty text instead of an error.
  wrap(c, log[q(game, ui.pages.quest)] ?? '', PW - 48).forEach(
    (part, at) => void text(c, part, x + 24, y + 276 + at * 18, COL.white, { size: 13 }),
  );
  // The count shows only while the hero stands in that area, the quest is the chosen one and its
  // stage is below 2.
  if (ui.pages.quest === 'den' && game.area.id === 'den' && game.denLeft > 0 && q(game, 'den') < 2)
    text(c, `Осталось чудовищ: ${game.denLeft}`, x + 24, y + 390, COL.tan, { size: 12 });
  closeBtn(ui, c, LX, () => ui.pages.close('left'));
}

/**
 * Each quest has a sign, and questSign gives each sign a skill's picture: tools becomes hammer,
 * and hammer is drawn as bash.
 */
const signs: Readonly<Record<QuestId, string>> = {
  den: 'fire',
  burial: 'bird',
  elderan: 'eye',
  tools: 'hammer',
  tower: 'crown',
  scathera: 'skull',
};
/**
 * Done quests are drawn at 0.6, running ones at full strength and those not begun at 0.25. Done is
 * asked first, since a done quest is usually also known.
 */
function questSign(c: Pen, id: QuestId, x: number, y: number, isKnown: boolean, isDone: boolean): void {
  c.globalAlpha = isDone ? 0.6 : isKnown ? 1 : 0.25;
  const icon = {
    fire: 'firebolt',
    bird: 'ravens',
    eye: 'inner_sight',
    hammer: 'bash',
    crown: 'salvation',
    skull: 'raiseskeleton',
  }[signs[id] as 'fire'];
  c.drawImage(skillIcon(icon, 56), x - 28, y - 32, 56, 56);
  // The canvas is shared, so the alpha must be full again before the caller draws the tick.
  c.globalAlpha = 1;
}
