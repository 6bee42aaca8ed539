/*
 * Shows the character's stats, skills and progress, and lets free points be spent on skills. The
 * character holds the state; `draw` reads it and builds the page anew, and `train` changes it
 * before refreshing the HUD and drawing again. The two name tables also serve the character cards
 * of the menus.
 */
import type { Skill, Stat } from '../rules/character.ts';
import { say } from '../rules/words.ts';
import type { WastrelUI } from '../ui.ts';
import { button, make, redraw } from './make.ts';

/**
 * The order of the keys here is the order of the rows on the sheet.
 */
export const statNames: Record<Stat, readonly [name: string, about: string]> = {
  strength: ['Сила', 'Урон в ближнем бою и запас здоровья.'],
  perception: ['Восприятие', 'Замечает плиты в полу и враньё на лицах.'],
  endurance: ['Выносливость', 'Здоровье сейчас и с каждым уровнем.'],
  charisma: ['Обаяние', 'Чтоб слушали, а не били.'],
  wits: ['Смекалка', 'Чаще находит слабое место.'],
  agility: ['Ловкость', 'Очки действия и броня.'],
};
export const skillNames: Record<Skill, readonly [name: string, about: string]> = {
  melee: ['Ближний бой', 'Острога, ключ и кулаки.'],
  ranged: ['Стрельба', 'Гарпунное ружьё.'],
  traps: ['Ловушки', 'Заметить плиту и заклинить её.'],
  speech: ['Речь', 'Открывает ответы, которых иначе нет.'],
  medicine: ['Врачевание', 'Лекарства помогают сильнее.'],
};

export function sheet(ui: WastrelUI): HTMLElement {
  const { char } = ui;
  const page = make('div', 'wa-sheet');
  const row = (name: string, about: string, value: string, ...more: Node[]) => {
    const element = make('div', 'wa-row', make('span', '', name), make('b', '', value), ...more);
    element.title = say(about);
    return element;
  };
  const draw = () => {
    const stats = (Object.keys(statNames) as Stat[]).map((stat) => {
      const value = char.getEffectiveStat(stat);
      // The value shown is the one in effect. When it is below the character's own, an arrow marks
      // the loss: 6 lowered to 5 reads `5 ↓`.
      return row(...statNames[stat], `${value}${value < char.stats[stat] ? ' ↓' : ''}`);
    });
    const skills = (Object.keys(skillNames) as Skill[]).map((skill) => {
      const more = button('+', () => train(skill, 1), 'wa-more');
      const much = button('+5', () => train(skill, 5), 'wa-more');
      // One free point enables both buttons, so with 2 points `+5` still asks for training five
      // times. `char.train` has to cope with the calls made after the points are gone.
      for (const one of [more, much]) one.disabled = char.skillPoints < 1;
      return row(...skillNames[skill], `${char.skills[skill]} %`, more, much);
    });
    // Without a next level the experience stands alone instead of as a share, `900` rather than
    // `900 / 1000`.
    const next = char.nextLevelAt;
    redraw(
      page,
      make('div', 'wa-column', make('h3', '', char.name), ...stats),
      make(
        'div',
        'wa-column',
        make('h3', '', char.skillPoints ? say`Навыки: свободно ${char.skillPoints}` : 'Навыки'),
        ...skills,
        row('Уровень', 'Растёт с опытом.', `${char.level}`),
        row('Опыт', 'За бои, находки и разговоры.', next ? `${char.xp} / ${next}` : `${char.xp}`),
        row('Здоровье', 'Очки здоровья.', `${char.hp} / ${char.maxHp}`),
      ),
    );
  };
  const train = (skill: Skill, times: number) => {
    for (let count = 0; count < times; count++) char.train(skill);
    ui.audio.playUI('click');
    ui.updateHUD();
    // The rows keep their number and order, so `redraw` can return the focus to the same button;
    // once the last point is spent and it is disabled, the focus goes to the stage.
    draw();
  };
  draw();
  return page;
}
