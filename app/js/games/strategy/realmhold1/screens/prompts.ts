import type { GameUI } from '../game-ui.ts';
import { answersOf } from '../rules/places.ts';
import type { Hero, MapObject } from '../rules/types.ts';
import type { World } from '../rules/world.ts';
import { ARTIFACTS } from '../tables/artifacts.ts';
import { BOX_LINE } from '../tables/constants.ts';
import { objectPicture } from '../view/sprites.ts';
import { tellVisit } from './telling.ts';
import { wrapText } from './wrap.ts';

type Choice = readonly [label: string, act: () => void];

const artifactName = (id: string | undefined, otherwise: string) => (id && ARTIFACTS[id]?.name) || otherwise;

/** A box that asks: each answer closes it first. The last one leaves the place as it is. */
function ask(ui: GameUI, object: MapObject, title: string, text: string, choices: readonly Choice[]): void {
  const lines = wrapText(text, BOX_LINE);
  const [w, h] = [460, 150 + lines.length * 20 + choices.length * 32];
  ui.openModal({
    w,
    h,
    title,
    lines,
    customDraw: (pen, x, y) => pen.drawImage(objectPicture(object), x + 204, y + 50 + lines.length * 20, 51, 51),
    buttons: choices.map(([label, act], index) => ({
      x: 60,
      y: h - 12 - (choices.length - index) * 32,
      w: 340,
      h: 28,
      label,
      onClick: () => {
        ui.closeModal();
        act();
      },
    })),
  });
}

const leave: Choice = ['Пройти мимо', () => {}];

function demonCave(ui: GameUI, hero: Hero, object: MapObject): void {
  const enter = () => {
    const world = ui.world!;
    const kind = world.rng.pick(['xp', 'gold_art', 'gold']);
    const result = world.interactWithObject(hero, object, kind);
    ui.audio.card.play('victory');
    if (result.sub === 'xp') {
      const gained = ui.formatLevelUpLines(hero, result.levelUps ?? []);
      ui.showInfoModal('Победа над демоном!', ['Вы повергли демона и получили +1000 опыта!', ...gained]);
      return;
    }
    const name = artifactName(result.artifactId, 'сокровище');
    ui.showInfoModal('Сокровища пещеры!', wrapText(`Демон повержен! Добыча: 2500 золота и «${name}»!`, BOX_LINE));
  };
  const text =
    'В пещере темно, горит свеча, а на сундуке — демон, храпит сгоряча.\nХочешь сокровищ — буди, да смотри!\nПлата: каждый десятый из самого большого отряда.';
  ask(ui, object, 'Пещера демона', text, [['Войти и разбудить', enter], leave]);
}

function sphinx(ui: GameUI, hero: Hero, object: MapObject): void {
  const { question, answers } = answersOf(object);
  const say = (index: number) => () => {
    const result = ui.world!.interactWithObject(hero, object, index);
    if (result.event === 'sphinx_correct') {
      ui.audio.card.play('victory');
      const name = artifactName(result.artifactId, 'реликвию');
      ui.showInfoModal('Мудрый ответ!', [
        'Сфинкс склоняет голову и открывает сокровищницу:',
        `Вы получаете 3000 золота и артефакт «${name}»!`,
      ]);
      return;
    }
    ui.audio.card.play('defeat');
    ui.journey.forget();
    ui.showInfoModal('Гнев Сфинкса', ['Ответ неверен! Каменный страж сокрушает отряд.'], () => ui.checkWorldEndState());
  };
  const text = `«${question}»\nУгадал — богат. Не угадал — ни героя, ни солдат.`;
  ask(ui, object, 'Загадка Сфинкса', text, [
    ...answers.map((answer, index): Choice => [answer, say(index)]),
    ['Уйти на цыпочках', () => {}],
  ]);
}

function chest(ui: GameUI, hero: Hero, object: MapObject): void {
  const take = (choice: string) => () => {
    const visit = ui.world!.interactWithObject(hero, object, choice);
    ui.audio.card.play('chest');
    tellVisit(ui, hero, visit);
  };
  const gold = object.amount!;
  const text =
    'Сундук нашёлся, и полон, хорош! Себе возьмёшь — или людям снесёшь?\nЗолото — в кошель, а добрая слава научит бить и слева, и справа.';
  ask(ui, object, 'Сундук', text, [
    [`Взять ${gold} золота`, take('gold')],
    [`Раздать и получить ${gold - 500} опыта`, take('xp')],
  ]);
}

function wreck(ui: GameUI, hero: Hero, object: MapObject): void {
  const search = () => tellVisit(ui, hero, ui.world!.interactWithObject(hero, object, 'search'));
  const text =
    'Лежит на мели корабль, скрипит. То ли казна в нём, то ли кто спит.\nПусто — так войско повесит носы. Лезешь? Снимай сапоги и усы!';
  ask(ui, object, 'Разбитый корабль', text, [['Обыскать трюм', search], leave]);
}

const prompts: Partial<Record<MapObject['type'], (ui: GameUI, hero: Hero, object: MapObject) => void>> = {
  demon_cave: demonCave,
  sphinx,
  chest,
  wreck,
};

export const promptFor = (ui: GameUI, hero: Hero, object: MapObject): void => prompts[object.type]?.(ui, hero, object);

export const thievesReport = (world: World): string[] =>
  world
    .getThievesGuildReport()
    .map(
      ({ playerName, rulerName, castles, villages, gold, bestHeroName }) =>
        `${playerName} (${rulerName}): замков ${castles}, дер. ${villages}, зол. ${gold}, герой ${bestHeroName}`,
    );
