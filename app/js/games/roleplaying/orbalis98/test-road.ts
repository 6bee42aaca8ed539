import { cmdMove } from './rules/commands.ts';
import { countItem } from './rules/goods.ts';
import { runAct } from './rules/story.ts';
import type { Player } from './test-player.ts';

/** A stretch of the road, and one try to walk it. */
export interface Goal {
  name: string;
  isDone(player: Player): boolean;
  act(player: Player): void;
  most: number;
}
export type Manner = 'words' | 'skill' | 'force';
const quest = (id: string, stage: number) => (player: Player) => (player.game.quests[id] ?? 0) >= stage;
const goal = (name: string, isDone: (player: Player) => boolean, act: (player: Player) => void): Goal => ({
  name,
  isDone,
  act,
  most: 12,
});

/** From the quay to the buyer, and to one of the endings. */
export const road = (manner: Manner, ending: string): Goal[] => [
  goal(
    'a companion',
    (p) => 'dessa' in p.game.roster,
    (p) => p.talk('dessa_npc', 'Я по письму', 'Кто они', 'Предпочитаю', 'Договорились'),
  ),
  goal(
    'the luggage',
    (p) => !p.game.objects.some(({ n, looted }) => n === 'Ваш багаж' && !looted),
    (p) => {
      if (!p.door('Камера хранения') || !p.open('Ваш багаж')) throw new Error('The luggage stays locked');
    },
  ),
  goal('the warehouse', quest('litre', 20), (p) =>
    p.talk('quay_thug', ...(manner === 'force' ? ['Положили тапки'] : ['Возьмите двадцать', 'не вернулся'])),
  ),
  goal('Venn', quest('litre', 30), (p) => {
    cmdMove(p.game, 16.5, 19.5);
    p.run(() => p.game.mode === 'dialog', 30);
    p.answer(['береговая охрана', 'Взять', 'Прочесть']);
  }),
  goal('the litre', quest('litre', 40), (p) => p.talk('priliv_npc', 'Никому не скажу', 'Чего вы хотите', 'Я провожу')),
  goal(
    'the ticket',
    (p) => countItem(p.game, 'ticket') > 0,
    (p) => p.talk('ada', 'Двое, один с ведром'),
  ),
  goal(
    'the recipe',
    (p) => countItem(p.game, 'old_recipe') > 0,
    (p) => {
      p.reload();
      p.go('bakery_row');
      if (!p.door('Кладовая') || !p.open('Старый буфет')) throw new Error('The pantry stays locked');
    },
  ),
  goal('the bakers', quest('bakers', 40), (p) => {
    p.talk('brunn', 'Напишите письмо');
    p.talk('ottya', 'Прочесть вслух');
  }),
  goal('the bell', quest('bell', 30), (p) => {
    p.talk('pelageya', 'Может, часы', 'Схожу');
    p.go('bell');
    p.use(p.thing('Солнечные часы'));
    p.answer(['Почему?', 'Планета']);
    p.go('bakery_row');
    p.talk('pelageya', 'Часы. Планета');
  }),
  goal(
    'the holds',
    (p) => manner !== 'force' || p.game.flags.smugglers_done === true,
    (p) => {
      p.go('holds');
      p.hunt('rat');
      p.talk('smuggler_chief', 'Приключение', 'Полный так');
    },
  ),
  goal('the printer of passes', quest('litre', 50), (p) => {
    p.go('parts_market');
    p.talk('om', 'Мне нужен пропуск');
  }),
  goal(
    'Hugg',
    (p) => 'hugg' in p.game.roster,
    (p) => p.talk('hugg_npc', 'Что ты тут', 'Сколько ты', 'Вот тридцать', 'Пойдём со мной'),
  ),
  goal(
    'into the office',
    (p) => p.game.flags.skorr_open === true,
    (p) => {
      p.talk('tarif', 'Как пройти');
      p.talk('doorman', 'Тариф велел');
    },
  ),
  goal('the stamp', quest('stamp', 30), (p) => {
    p.reload();
    p.go('parts_market');
    if (manner === 'skill') {
      p.talk('lipa', 'Сколько стоит');
      p.go('skorr_office');
      p.talk('piya', 'Не хотите совесть');
      p.door('Сейфовая');
      p.talk('skorr', 'У меня ваша книга', 'Зайду');
      p.door('Архив');
      if (p.open('Картотека')) p.talk('skorr', 'У меня ваша книга', 'Печать. И должников');
    } else if (manner === 'words') {
      p.talk('lipa', 'Сколько стоит');
      p.go('skorr_office');
      p.talk('skorr', 'Примерьте совесть');
    } else {
      p.go('scrapyard');
      p.hunt('scrap_crab');
      p.go('parts_market');
      runAct(p.game, 'active hugg');
      p.shop('sim', 'Посмотрю инструмент', 'cutlass');
      p.shop('tarif', 'Купить', 'medpac', 'medpac', 'medpac', 'medpac');
      p.go('skorr_office');
      p.talk('skorr', 'или будет громко', 'Будет громко');
    }
  }),
  goal('the signature', quest('signature', 30), (p) => {
    p.reload();
    if (manner === 'skill') {
      p.go('arc');
      for (let heat = 0; heat < 8 && !p.game.flags.lena_race; heat++) {
        p.talk('skimrace_official', 'Записаться', 'Любители', 'Возьмите без взноса');
        p.race();
      }
      p.go('upper_cantina');
      p.talk('lena', 'Мне нужна подпись', 'гонку, на которую');
    } else if (manner === 'words') {
      p.go('quay');
      if (countItem(p.game, 'umbrella') === 0) {
        p.door('Задняя комната');
        p.open('Ящик с забытым');
      }
      p.go('upper_cantina');
      p.talk('agna', 'Это вы написали', 'Что мне');
      p.talk('lena', 'Мне нужна подпись', 'За меня просит');
    } else {
      p.go('upper_cantina');
      p.talk('lena', 'Мне нужна подпись', 'Карты. Сдавайте');
      p.cards();
    }
  }),
  goal('the pass', quest('litre', 60), (p) => {
    if (manner === 'force') {
      p.go('scrapyard');
      p.talk('scrap_boss', 'Отойдите', 'Отодвину');
      p.go('rental');
      p.shop('prokat', 'Посмотрю вещи', 'guard_vest', 'padded');
      p.go('parts_market');
      p.shop('tarif', 'Купить', 'medpac2', 'medpac2', 'medpac', 'medpac', 'medpac');
    }
    p.go('parts_market');
    p.talk('om');
  }),
  goal('the contract', quest('litre', 70), (p) => {
    p.go('orbit_dock');
    p.reload();
    p.talk('iya', 'Вы устали', 'Я посижу');
    p.door('Архив сделок');
    if (!p.open('Папка «Море»')) throw new Error('The folder stays locked');
  }),
  goal(
    'the door of the buyer',
    (p) => p.game.flags.velt_open === true,
    (p) => p.talk('iya', 'литр у меня'),
  ),
  goal(
    'the vault',
    (p) => manner !== 'skill' || p.game.flags.kaplya_ours === true,
    (p) => {
      p.go('sea_vault');
      p.talk('kaplya', 'Что вы считаете', 'Они здесь', 'Открыть клапаны');
    },
  ),
  goal(
    ending,
    (p) => p.game.mode === 'ending',
    (p) => {
      p.go('velt_hall');
      const last = {
        rain: 'Пролить каплю',
        sale: 'продать',
        chair: 'Сесть в кресло',
        tea: 'Замесить хлеб',
        puddle: 'Отдать литр Приливу',
        tram: 'Спросить у трамвая',
      }[ending]!;
      const way = {
        words: ['мелкий шрифт', 'пролью одну каплю'],
        skill: ['Капля слушает'],
        force: ['громко', 'К бою'],
      }[manner];
      p.talk('velt', last, ...way);
      if (!p.game.ending) p.answer([last, 'забрать деньги']);
    },
  ),
];
