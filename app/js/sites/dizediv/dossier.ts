/*
 * Turns the game state into a plain-text character sheet in Russian. Derived numbers are gathered
 * first, then set into a fixed list of lines that textOfLines makes into one string.
 */
import { textOfLines } from '#kits/sites/documents.ts';
import { ladder } from './arena.ts';
import type { GameState } from './records.ts';
import { heroStats, isWorn, itemTitle } from './state.ts';
import { ORDERS, ORIGINS } from './tables/people.ts';

export function dossierText(state: GameState): string {
  const { hero } = state;
  const { maxHp, maxStam, harm, guard, read } = heroStats(state);
  // findIndex counts from zero, so a hero who leads the ladder gets 0 + 1 = 1.
  const place = ladder(state).findIndex(({ isPlayer }) => isPlayer) + 1;
  // A star marks what is worn and a space keeps the other names in the same column.
  const things = state.inventory.map(
    (item) => `  ${isWorn(state, item.uid) ? '*' : ' '} ${itemTitle(item)} (${item.durability}/${item.maxDurability})`,
  );
  // Victories are summed over the foes in met: a foe that was met but not beaten stands there with
  // 0 and adds nothing.
  const deeds = Object.values(state.met).reduce((sum, count) => sum + count, 0);
  return textOfLines([
    'DIZEDIV-98!!! ЛИЧНОЕ ДЕЛО',
    '=========================',
    '',
    `Герой:        ${hero.handle}`,
    `Был раньше:   ${ORIGINS[hero.originId].name}`,
    `Состоит:      ${ORDERS[hero.orderId].name}`,
    `Уровень:      ${hero.level} (опыт ${hero.xp} из ${hero.xpNext})`,
    `Сила, упорство, внимание: ${hero.vigor}, ${hero.grit}, ${hero.focus}`,
    `Здоровье ${maxHp}, дыхание ${maxStam}, удар ${harm}, защита ${guard}, чтение ${read}`,
    '',
    `В казне:      ${hero.groshi} гр., ${hero.iron} жел., жетонов: ${hero.tokens}`,
    `Вылазок:      ${state.outings}`,
    `Побед:        ${deeds} на тракте, ${hero.arenaWins} на арене`,
    `Лучший мешок: ${state.bestHaul} гр.`,
    `На лестнице:  ${place}-е место, рейтинг ${hero.rating}`,
    '',
    'Вещи (со звёздочкой то, что надето):',
    ...(things.length ? things : ['    ничего. Зато легко!!!']),
    '',
    state.hasSeenEnd
      ? 'Особая отметка: ДОШЁЛ ДО КРАЯ. Город строится!!! Кирилл.'
      : 'Особая отметка: пока нет. Край тракта вон там.',
    'Печать нарисовала Див:  (^o^)',
  ]);
}
