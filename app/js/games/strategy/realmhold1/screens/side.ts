import type { GameUI } from '../game-ui.ts';
import type { World } from '../rules/world.ts';
import { RESOURCES } from '../tables/constants.ts';
import { FACTIONS } from '../tables/factions.ts';
import { fillRect, strokeBevel } from '../view/sprites.ts';
import { heroBox } from './boxes.ts';
import { digHere, gameMenu, nextHero, treasureMap } from './deeds.ts';
import { button, drawSmall, ink, panel, write } from './desk.ts';
import { drawSmallMap } from './small-map.ts';

/** A long name stands in two lines: squeezed into one, nobody could read it. */
function nameOf(ui: GameUI, name: string, x: number, y: number, bold: boolean): void {
  const isShort = ui.blocks!.measure(name, { size: 11, bold }) <= 78;
  if (isShort) write(ui, name, x, y + 16, ink.text, { bold });
  else
    for (const [row, line] of ui.blocks!.lines(name, 80, { size: 10 }).entries())
      write(ui, line, x, y + 10 + row * 11, ink.text, { most: 78, size: 10 });
}

export function drawSide(ui: GameUI, world: World): void {
  const pen = ui.ctx!;
  panel(ui, 456, 0, 184, 480);
  drawSmallMap(ui, world);
  write(ui, `Месяц ${world.month}, неделя ${world.week}, день ${world.day}`, 548, 170, ink.gold, {
    bold: true,
    align: 'center',
    most: 172,
  });
  resourceColumns(ui, 466, 176);

  const heroes = world.getPlayerHeroes('blue');
  const towns = world.getPlayerTowns('blue');
  heroes.slice(0, 5).forEach((hero, index) => {
    const y = 216 + index * 27;
    const isSelected = hero.id === world.selectedHeroId;
    fillRect(pen, 462, y, 88, 25, isSelected ? '#7a5834' : '#2c2016');
    strokeBevel(pen, 462, y, 88, 25, '#8c7450', '#1c140e');
    nameOf(ui, hero.name, 466, y, isSelected);
    const walked = Math.round(21 * (1 - Math.min(1, hero.move / hero.maxMove)));
    fillRect(pen, 545, y + 2, 3, 21, '#14100c');
    fillRect(pen, 545, y + 2 + walked, 3, 21 - walked, '#78c850');
    const act = () => (isSelected ? heroBox(ui, hero) : ui.selectHero(hero));
    ui.blocks!.hit({ x: 462, y, width: 88, height: 25 }, `hero ${hero.id}`, {
      act,
      rightAct: () => heroBox(ui, hero),
      label: `${hero.name}, ${hero.level}-й уровень`,
    });
  });
  towns.slice(0, 5).forEach((town, index) => {
    const y = 216 + index * 27;
    fillRect(pen, 552, y, 82, 25, '#2c2016');
    strokeBevel(pen, 552, y, 82, 25, '#8c7450', '#1c140e');
    fillRect(pen, 555, y + 4, 5, 17, FACTIONS[town.faction]!.colour);
    write(ui, town.name, 563, y + 16, town.hasBuilt ? ink.dim : ink.text, { most: 68 });
    const label = `${town.name}. ${town.hasBuilt ? 'Сегодня здесь уже строили.' : 'Здесь можно строить.'}`;
    ui.blocks!.hit({ x: 552, y, width: 82, height: 25 }, `town ${town.id}`, {
      act: () => ui.enterTown(town.id),
      label,
    });
  });
  drawCompany(ui, 466, 356);
  const hero = ui.selectedHero;
  const dig = () => digHere(ui);
  button(ui, 462, 402, 56, 22, 'Герой', () => hero && heroBox(ui, hero), {
    isDisabled: !hero,
    tip: 'Кто он, что несёт и что умеет сказать (C)',
  });
  button(ui, 520, 402, 56, 22, 'Копать', dig, { isDisabled: !hero, tip: 'Занимает весь день (D)' });
  button(ui, 578, 402, 56, 22, 'Клад', () => treasureMap(ui), { tip: 'Карта, которую собирают по обелискам' });
  button(ui, 462, 426, 56, 22, 'Меню', () => gameMenu(ui), { tip: 'Escape' });
  const go = () => (ui.journey.path ? ui.journey.begin() : nextHero(ui));
  button(ui, 520, 426, 56, 22, ui.journey.path ? 'В путь' : 'Дальше', go, {
    tip: 'Идти, куда решили, или позвать следующего героя (пробел)',
  });
  button(ui, 578, 426, 56, 46, 'Ход', () => ui.endPlayerTurn(), {
    isActive: heroes.every(({ move }) => move < 100),
    isDisabled: ui.isThinking,
    tip: 'Закончить день (E)',
  });
  button(ui, 462, 450, 56, 22, ui.audio.isQuiet ? 'Тихо' : 'Звук', () => ui.audio.toggle(), { tip: 'M' });
  button(ui, 520, 450, 56, 22, 'Сохр.', () => ui.saveByKey(), {
    tip: 'F5. Загрузить — F9',
  });
}

function resourceColumns(ui: GameUI, x: number, y: number): void {
  const { resources } = ui.world!.getPlayer('blue')!;
  const income = ui.world!.playerDailyIncome('blue');
  (Object.keys(RESOURCES) as (keyof typeof RESOURCES)[]).forEach((key, index) => {
    const [left, top] = [x + (index % 3) * 56, y + Math.floor(index / 3) * 16];
    fillRect(ui.ctx!, left, top + 2, 8, 8, RESOURCES[key].color);
    strokeBevel(ui.ctx!, left, top + 2, 8, 8, '#fff8e0', '#1c140e');
    write(ui, String(resources[key]), left + 11, top + 10, ink.text, { bold: true, most: 42 });
    ui.blocks!.hit({ x: left, y: top, width: 54, height: 14 }, `res ${key}`, {
      label: `${RESOURCES[key].name}: ${resources[key]}, в день ${income[key] >= 0 ? '+' : ''}${income[key]}`,
    });
  });
}

/** The selected hero's army, small. */
function drawCompany(ui: GameUI, x: number, y: number): void {
  const hero = ui.selectedHero;
  hero?.army.forEach((slot, index) => {
    const left = x + index * 33;
    fillRect(ui.ctx!, left, y, 32, 40, '#2c2016');
    if (!slot || slot.count <= 0) return;
    ui.ctx!.save();
    ui.ctx!.beginPath();
    ui.ctx!.rect(left, y, 32, 40);
    ui.ctx!.clip();
    drawSmall(ui.ctx!, slot.unit, left + 16, y + 30);
    ui.ctx!.restore();
    write(ui, String(slot.count), left + 31, y + 39, '#ffffff', { bold: true, align: 'right' });
  });
}
