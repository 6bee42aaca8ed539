import type { Save, Slot } from '#kits/games/saves.ts';
import type { GameUI, Modal } from '../game-ui.ts';
import type { Combat } from '../rules/combat.ts';
import { castOnJourney } from '../rules/journeys.ts';
import { statNames } from '../rules/rules.ts';
import type { Hero } from '../rules/types.ts';
import type { World } from '../rules/world.ts';
import { nameOfWar } from '../shelf.ts';
import { ARTIFACTS, giftsOf } from '../tables/artifacts.ts';
import { BOX_LINE, HERO_COST } from '../tables/constants.ts';
import { FACTIONS } from '../tables/factions.ts';
import { HERO_PROFILES } from '../tables/heroes.ts';
import { CAMPAIGN } from '../tables/maps.ts';
import { rhyme } from '../tables/rhymes.ts';
import { SPELLS } from '../tables/spells.ts';
import { drawCreature } from '../view/creatures.ts';
import { fillRect, strokeBevel } from '../view/sprites.ts';
import { armyRow, button, ink, isChosen, panel, write } from './desk.ts';
import { wrapText } from './wrap.ts';

/** Draws the open box over everything, and closes all that lies below it to clicks. */
export function drawModal(ui: GameUI, modal: Modal): void {
  const pen = ui.ctx!;
  const blocks = ui.blocks!;
  const { w, h, title, lines, customDraw, buttons } = modal;
  const [x, y] = [Math.round((640 - w) / 2), Math.round((480 - h) / 2)];
  fillRect(pen, 0, 0, 640, 480, 'rgba(12,8,4,0.5)');
  blocks.hit({ x: 0, y: 0, width: 640, height: 480 }, 'modal');
  fillRect(pen, x + 4, y + 5, w, h, 'rgba(0,0,0,0.45)');
  panel(ui, x, y, w, h, '#4a3624');
  strokeBevel(pen, x + 3, y + 3, w - 6, h - 6, '#1c140e', '#8c7450');
  write(ui, title, x + w / 2, y + 26, ink.gold, { bold: true, serif: true, size: 17, align: 'center', most: w - 40 });
  fillRect(pen, x + 20, y + 35, w - 40, 1, '#8c7450');
  lines.forEach(
    (line, index) => void write(ui, line, x + w / 2, y + 60 + index * 20, ink.text, { align: 'center', most: w - 24 }),
  );
  customDraw?.(pen, x, y);
  const isAnyChosen = buttons.some((one) => isChosen(ui, x + one.x, y + one.y, one.label));
  for (const one of buttons) {
    const isActive = !isAnyChosen && one.primary === true; // Only what Enter does is lit.
    button(ui, x + one.x, y + one.y, one.w, one.h, one.label, one.onClick, { isActive });
  }
}

export const closeButton = (ui: GameUI, w: number, h: number, label = 'Закрыть') => ({
  x: w / 2 - 60,
  y: h - 42,
  w: 120,
  h: 28,
  label,
  primary: true,
  onClick: () => ui.closeModal(),
});

/** Two heroes of one lord meet: companies are moved by clicks, things by buttons. */
export function exchange(ui: GameUI, hero: Hero, other: Hero): void {
  ui.town.putDown();
  const [w, h] = [520, 300];
  const side = (one: Hero, into: Hero, x: number, y: number) => {
    write(ui, `${one.name}, ${one.level}-й уровень`, x, y, ink.gold, { bold: true, most: 230 });
    armyRow(ui, one, x, y + 8);
    write(ui, 'Вещи (щелчок — передать):', x, y + 70, ink.dim);
    one.artifacts.forEach((id, index) => {
      const { name, about, cursed } = ARTIFACTS[id]!;
      const label = name.length > 17 ? `${name.slice(0, 16)}…` : name;
      button(
        ui,
        x + (index % 2) * 116,
        y + 76 + Math.floor(index / 2) * 22,
        112,
        20,
        label,
        () => {
          const answer = ui.world!.transferArtifactBetweenHeroes(one, into, index);
          if (!answer.ok) ui.audio.card.play('refuse');
        },
        { isDisabled: cursed ?? false, tip: `${name}. ${about}\n${giftsOf(id)}` },
      );
    });
  };
  ui.openModal({
    w,
    h,
    title: 'Встреча героев',
    lines: [],
    customDraw: (_, x, y) => {
      side(hero, other, x + 22, y + 56);
      side(other, hero, x + 272, y + 56);
    },
    buttons: [
      {
        x: 90,
        y: h - 42,
        w: 120,
        h: 28,
        label: 'Разделить',
        onClick: () => ui.town.split(),
      },
      { ...closeButton(ui, w, h), x: 310 },
    ],
  });
}

/** Who he is, what he carries, and what he can say on the road. */
export function heroBox(ui: GameUI, hero: Hero): void {
  const [w, h] = [600, 400];
  const profile = HERO_PROFILES[hero.profileId];
  ui.openModal({
    w,
    h,
    title: `${hero.name}: ${FACTIONS[hero.faction]!.name}`,
    lines: wrapText(profile?.about ?? '', 70),
    customDraw: (_, x, y) => {
      const stats = Object.entries(hero.stats).map(([stat, value]) => `${statNames[stat]} ${value}`);
      write(ui, `Уровень ${hero.level}, опыт ${hero.xp}`, x + 22, y + 104, ink.gold, { bold: true });
      stats.forEach((text, index) => void write(ui, text, x + 22, y + 122 + index * 16));
      write(ui, `Дух ${hero.morale}, удача ${hero.luck}`, x + 22, y + 190, ink.green);
      write(ui, `Шагов: ${hero.move} из ${hero.maxMove}`, x + 22, y + 206, ink.dim);
      armyRow(ui, hero, x + 22, y + 222);
      write(ui, 'Вещи', x + 22, y + 288, ink.gold, { bold: true });
      if (hero.artifacts.length === 0) write(ui, 'В суме ветер да хлеб на вечер.', x + 22, y + 306, ink.dim);
      hero.artifacts.forEach((id, index) => {
        const { name, about } = ARTIFACTS[id]!;
        const [left, top] = [x + 22 + (index % 2) * 122, y + 294 + Math.floor(index / 2) * 17];
        write(ui, name, left, top + 12, ARTIFACTS[id]!.cursed ? ink.red : ink.text, { most: 118 });
        ui.blocks!.hit({ x: left, y: top, width: 118, height: 16 }, `thing ${index}`, {
          label: `${name}. ${about}\n${giftsOf(id)}`,
        });
      });
      drawSpells(ui, hero, x + 276, y + 104);
    },
    buttons: [closeButton(ui, w, h)],
  });
}

function drawSpells(ui: GameUI, hero: Hero, x: number, y: number): void {
  write(ui, 'Книга магии', x, y, ink.gold, { bold: true });
  if (!hero.hasSpellbook) {
    write(ui, 'Книги нет. Её продают в гильдии магов.', x, y + 18, ink.dim);
    return;
  }
  const known = Object.entries(hero.spells).toSorted(([a], [b]) => SPELLS[a]!.level - SPELLS[b]!.level);
  known.slice(0, 24).forEach(([id, charges], index) => {
    const { name, about, category } = SPELLS[id]!;
    const [left, top] = [x + (index % 2) * 152, y + 8 + Math.floor(index / 2) * 20];
    const isRoad = category === 'adventure';
    const act = () => {
      const told = castOnJourney(ui.world!, hero, id);
      ui.audio.card.play(told ? 'spell' : 'refuse');
      ui.closeModal();
      ui.status.tell(told ?? 'Пошептал, подул — ветер не подул.');
      ui.journey.forget();
      ui.centerCameraOnSelectedHero();
    };
    const isDisabled = !isRoad || charges <= 0 || hero.owner !== ui.world!.currentPlayer;
    button(ui, left, top, 148, 18, `${name} ×${charges}`, act, {
      isDisabled,
      tip: `${name}. ${about}${isRoad ? '' : ' Говорят только в бою.'}`,
    });
  });
}

export function battleReport(ui: GameUI, combat: Combat, hero: Hero, onClose: () => void): void {
  const isWon = combat.winner === 'attacker';
  const title = isWon
    ? 'Победа!'
    : combat.outcome === 'stalemate'
      ? 'Ничья'
      : combat.hasRetreated
        ? 'Отступление'
        : 'Поражение';
  const lost = (side: string) => {
    const fallen = new Map<string, number>();
    for (const { name, startCount, ...stack } of combat.stacks) {
      const count = side === 'attacker' && !isWon ? 0 : stack.count; // Nobody comes back from a field that was left.
      if (stack.side === side && count < startCount) fallen.set(name, (fallen.get(name) ?? 0) + startCount - count);
    }
    return [...fallen].map(([name, count]) => `${name} −${count}`).join(', ') || 'никого';
  };
  const { owner } = hero;
  const isAlone = ui.world!.getPlayerHeroes(owner).length === 0 && ui.world!.getPlayerTowns(owner).length > 0;
  const risen = combat.log.findLast((line) => line.startsWith('Из павших'));
  const lines = [
    ...(combat.outcome === 'stalemate' ? ['Стемнело, устали. Мечи прибрали.'] : []),
    ...(combat.hasRetreated
      ? [`${hero.name} отступает. Войско осталось на поле.`, rhyme('retreat', combat.round)]
      : []),
    ...(isWon || title === 'Поражение' ? wrapText(rhyme(isWon ? 'won' : 'lost', combat.round), BOX_LINE) : []),
    ...wrapText(`Наши потери: ${lost('attacker')}.`, BOX_LINE),
    ...wrapText(`Потери врага: ${lost('defender')}.`, BOX_LINE),
    ...(isWon ? [`Опыт: +${combat.xpAwarded}.`] : []),
    ...combat.capturedArtifacts.map((id) => `Трофей: «${ARTIFACTS[id]!.name}».`),
    ...(risen ? [risen] : []),
    ...(isWon ? ui.formatLevelUpLines(hero, combat.levelUps) : []),
    ...(isAlone
      ? ['В поле никого из нас? Таверна нальёт и героя даст!', `Таверна: клавиша T. Герой: золотых ${HERO_COST}.`]
      : []),
  ];
  ui.showInfoModal(title, lines, onClose);
}

const endings: Readonly<Record<string, string>> = {
  last_lord: 'Все лорды биты, все лорды квиты: один ты знаменитый!',
  town_taken: 'Город Должников отворил засов: «Бери, кто таков!»',
  relic_found: 'Корона твоя, а соседям — земля!',
  human_lost: 'Был замок — и сплыл. Кто там нынче? Кто победил.',
};

export function endOfGame(ui: GameUI, world: World): void {
  const isWon = world.winner === 'blue';
  const { days, difficultyName, score, rankUnit, rankName } = world.calculateRating();
  const next = world.chapter === undefined ? undefined : CAMPAIGN[world.chapter + 1];
  const toMenu = () => {
    ui.closeModal();
    ui.goToMenu();
  };
  if (!isWon) {
    ui.openModal({
      w: 460,
      h: 320,
      title: 'Война проиграна',
      lines: [
        ...wrapText(endings[world.winReason === 'last_lord' ? 'human_lost' : world.winReason] ?? '', BOX_LINE),
        `Вы продержались дней: ${days}.`,
        ...wrapText(`Битому совет на сто лет. ${FACTIONS[world.getPlayer('blue')!.faction]!.advice}`, BOX_LINE),
      ],
      customDraw: (pen, x, y) => drawCreature(pen, 'goose', x + 230, y + 256, 2),
      buttons: [
        {
          x: 90,
          y: 276,
          w: 130,
          h: 28,
          label: 'Ещё раз',
          primary: true,
          onClick: () => {
            ui.closeModal();
            ui.beginWar({
              mapId: world.map.id,
              difficulty: world.difficulty,
              faction: world.getPlayer('blue')!.faction,
            });
          },
        },
        { x: 240, y: 276, w: 130, h: 28, label: 'В меню', onClick: toMenu },
      ],
    });
    return;
  }
  const story = world.chapter === undefined ? undefined : CAMPAIGN[world.chapter]!.story![1];
  const goOn = () => {
    ui.closeModal();
    ui.showStory(next!.id, world.difficulty);
  };
  ui.openModal({
    w: 500,
    h: 400,
    title: 'Победа!',
    lines: [
      endings[world.winReason] ?? '',
      `Дней: ${days}. Сложность: ${difficultyName}. Очки: ${score}.`,
      `Отныне вас зовут: ${rankName}.`,
    ],
    customDraw: (pen, x, y) => {
      drawCreature(pen, rankUnit, x + 250, y + 220, 3);
      if (story) ui.blocks!.wrap(story, x + 250, y + 250, 440, { align: 'center', colour: ink.text, shadow: false });
    },
    buttons: [
      ...(next ? [{ x: 110, y: 358, w: 140, h: 28, label: 'Следующая карта', primary: true, onClick: goOn }] : []),
      { x: next ? 260 : 180, y: 358, w: 140, h: 28, label: 'В меню', primary: !next, onClick: toMenu },
    ],
  });
}

const kindsOfWar: Readonly<Record<string, string>> = { auto: 'Последняя', quick: 'По F5' };

/** All wars that were written down, also those that were left for another. */
export function chooseWar(ui: GameUI, wars: readonly Save[], take: (slot: Slot) => void): void {
  const rows = wars.map(({ slot }) => {
    const world = ui.wars.read(slot);
    const name = world ? nameOfWar(world) : 'не читается';
    return { label: `${kindsOfWar[slot] ?? 'Отложена'}: ${name}`, act: () => take(slot) };
  });
  const entries = [...rows, { label: 'Остаться', act: () => {} }];
  ui.openModal({
    w: 440,
    h: 60 + entries.length * 36 + 10,
    title: 'Какую войну продолжить?',
    lines: [],
    customDraw: null,
    buttons: entries.map(({ label, act }, index) => ({
      x: 30,
      y: 50 + index * 36,
      w: 380,
      h: 28,
      label,
      primary: index === 0,
      onClick: () => {
        ui.closeModal();
        act();
      },
    })),
  });
}

/** A question. Escape answers with no, and so does Enter, unless yes costs nothing. */
export function ask(
  ui: GameUI,
  title: string,
  lines: string[],
  { yes, no = 'Не нужно', isSafe = false }: { yes: string; no?: string; isSafe?: boolean },
  tell: (isWanted: boolean) => void,
): void {
  const answer = (isWanted: boolean) => () => {
    ui.closeModal();
    tell(isWanted);
  };
  ui.askInstead({
    w: 440,
    h: 170,
    title,
    lines,
    customDraw: null,
    buttons: [
      { x: 90, y: 120, w: 120, h: 28, label: yes, primary: isSafe, onClick: answer(true) },
      { x: 230, y: 120, w: 120, h: 28, label: no, primary: !isSafe, onClick: answer(false) },
    ],
  });
}

/** Something to read, as high as it needs. */
export function infoBox(title: string, lines: string[], onClick: () => void, customDraw?: Modal['customDraw']): Modal {
  const h = Math.max(240, Math.min(420, 120 + 20 * lines.length));
  const button = { x: 170, y: h - 44, w: 120, h: 28, label: 'Продолжить', primary: true, onClick };
  return { w: 460, h, title, lines, customDraw: customDraw ?? null, buttons: [button] };
}
