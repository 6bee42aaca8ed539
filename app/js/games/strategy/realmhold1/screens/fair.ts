// What one hears in the morning: at the fair, and of each new week.
import type { GameUI } from '../game-ui.ts';
import { threatsTo } from '../rules/ai.ts';
import type { World } from '../rules/world.ts';
import { BOX_LINE } from '../tables/constants.ts';
import { rhyme } from '../tables/rhymes.ts';
import { UNITS } from '../tables/units.ts';
import { wrapText } from './wrap.ts';

const firstDays: Readonly<Record<number, string>> = {
  1: 'Щёлкни на клад — герой путь найдёт. Щёлкни ещё — он и пойдёт!',
  2: 'В день — один дом, таков закон. Сперва стрелки, потом балкон!',
  3: 'Мышь на сторожа наведи: внизу узнаешь, что впереди.',
  4: 'Рать сидит в городе, ждёт: вкладка «Войско», сама не придёт.',
  5: 'Рудник у дома хозяина ждёт: кто с войском, тот его и возьмёт.',
  6: 'Неделе конец. Припрячь-ка злата: скоро придут наниматься ребята!',
  8: 'Новая неделя, новая рать! И у соседа, видать.',
};

/** On the first map somebody says a sentence each morning. */
export const hintOf = ({ chapter, totalDays }: World): string | undefined =>
  chapter === 0 ? firstDays[totalDays] : undefined;

export function tellWeek(ui: GameUI, world: World): void {
  if (!world.weekOfUnit) return;
  const { name, about } = UNITS[world.weekOfUnit]!;
  ui.showInfoModal(`Новая неделя: ${name}`, [
    'Их нынче рать: ни счесть, ни прогнать!',
    ...wrapText(about, BOX_LINE),
    'В города пришли новобранцы: этих на пять больше обычного.',
    '',
    'Слышно на ярмарке:',
    ...wrapText(rhyme('rumour', world.weekNumber - 1), BOX_LINE),
  ]);
}

export class Fair {
  /** On which day somebody's army was talked about. */
  private readonly rumoured = new Map<string, number>();

  /** Whoever comes with an army is talked about two days before; of each of them once a week. */
  tell(ui: GameUI, world: World): void {
    if (world.gameOver) return;
    for (const { hero, town } of threatsTo(world, 'blue')) {
      if (world.totalDays - (this.rumoured.get(hero.id) ?? -7) < 7) continue;
      this.rumoured.set(hero.id, world.totalDays);
      ui.showInfoModal('Слух на ярмарке', [
        ...wrapText(rhyme('threat', world.totalDays), BOX_LINE),
        '',
        ...wrapText(`${hero.name}: войско в двух днях пути. Город ${town.name} против него слаб.`, BOX_LINE),
      ]);
    }
  }
}
