import type { BreedId, ItemId, Text } from '../rules/records.ts';

/** What Jack Stout says. He has practised each of these before a mirror. */

/** When he takes a weapon for the first time. */
export const toWeapons: Readonly<Partial<Record<ItemId, Text>>> = {
  w_colt: ['Один меня красил. Два — это портрет.', 'One suited me. Two is a matching suit.'],
  w_shotgun: ['Ну что, поделим вас на дроби?', 'Time to shell out, boys.'],
  w_double: ['Знакомьтесь, тёща. Она сама всё скажет.', 'Meet the wife’s mother. She does the talking.'],
  w_tommy: ['Я человек слова. Семисот слов в минуту.', 'I’m a man of few words. Seven hundred a minute.'],
  w_launcher: ['Кто ловит, тот и водит.', 'Tag. You’re it.'],
  w_rocket: ['Титры пошли.', 'Roll credits.'],
  w_flamer: ['Кому с корочкой?', 'Rare, medium or Jack?'],
  w_laser: ['Сейчас я пролью на вас свет.', 'Allow me to enlighten you.'],
  w_cannon: ['Дядя Витя велел кланяться. Кланяйтесь!', 'Uncle Vic says duck.'],
};

/** Over the first of each kind. */
export const overGuests: Readonly<Record<BreedId, Text>> = {
  runner: ['Бежал, бежал и прибежал.', 'You just ran out of desert.'],
  urn: ['Повадился кувшин к Джеку ходить.', 'He really went to pieces.'],
  slinger: ['Первый камень бросил он. Последний бросил я.', 'He cast the first stone. I cast the last.'],
  hopper: ['Допрыгался.', 'Hop it.'],
  ram: ['Ну и кто тут баран?', 'Butt out.'],
  scarab: ['Жуткий был жук. Был.', 'Don’t bug me.'],
  brazier: ['Прогорел парень.', 'You’re fired.'],
  herald: ['Дотрубился.', 'He blew it.'],
  shield: ['Когда закрывается дверь, я открываю огонь.', 'When one door closes, I open fire.'],
  hush: ['Молчание золото. Забирайте.', 'Silence is golden. Keep the change.'],
  mason: ['Тяжёлый характер. Лёгкая цель.', 'He took me for granite.'],
  bellwether: ['Лоб крепкий. Жаль, что внутри тоже лоб.', 'A hard head. Shame it went all the way through.'],
  steward: ['Можете быть свободны.', 'You may go.'],
  host: ['Спасибо, я сыт.', 'Thanks. I’m full.'],
};

/** When the last one of a fight is down. */
export const afterFights: readonly Text[] = [
  ['И это всё? Пришлите взрослых.', 'Is that it? Send the grown-ups.'],
  ['Пустыня одна, а тесно было как в трамвае.', 'All this desert, and they had to crowd me.'],
  ['Причёска держится. Всё остальное упало.', 'My hair is the only thing still standing.'],
  ['Если это был ужин, где десерт?', 'If that was dinner, where’s dessert?'],
  ['Я бы сказал «покойтесь с миром», но вы так шумели.', 'I’d say rest in peace, but you were so loud.'],
  ['Скажите всем, что я был великолепен. А, некому.', 'Tell them I was magnificent. Oh. Nobody left to tell.'],
  ['Песок в сапогах, ветер в кудрях, враги в песке.', 'Sand in my boots, wind in my hair, them in the sand.'],
  ['Мама говорила: не ходи в сторожа. Мама, гляди!', 'Mum said: be a dentist. Look at me, Mum!'],
  [
    'Запомните мой левый профиль. Правый берегу для финала.',
    'Remember my left profile. The right one is for the finale.',
  ],
];

/** When it hurts. */
export const inPain: readonly Text[] = [
  ['Царапина! Смертельная, но царапина!', 'A scratch! A fatal one, but a scratch!'],
  ['Красное мне к лицу. Особенно на лице.', 'Red suits my face. All over my face.'],
];
