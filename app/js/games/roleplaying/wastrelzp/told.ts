/*
 * Holds the prose that is told about the game outside of play: a review, an article in two
 * languages, and a remark with its excuse. There is no logic here, and the `Told` annotation makes
 * the compiler check the shape.
 */
import type { Told } from '#kits/games/desktop/told.ts';

/**
 * Where a text is a pair, as in `caption`, `remark.text` and `excuse`, the Russian comes first and
 * the English second, so the order carries meaning. The review exists in Russian alone, and the
 * English article has a title and a lead but an empty list of sections. The two article leads
 * contain `<b>` tags, unlike the other strings, so a plain-text use would show the tags
 * themselves.
 */
export const told: Told = {
  review: {
    title: 'Wastrel: Запорожье',
    author: 'Дэн Разгуляев',
    score: '9',
    lead: 'Конец света уже был. В Комендатуре обед до двух.',
    text: [
      'Я ждал пустошь, а попал во двор. Меня вылечили в долг, обругали ласково и попросили найти козу. Коза жевала занавеску и смотрела на меня как начальник.',
      'Тут можно стрелять. Я выстрелил один раз, и мне три дня про это рассказывало радио. С тех пор договариваюсь. Выходит дороже, зато кормят.',
      'Главный злодей оказался вычислительным шкафом, который сорок лет ждёт одну перфокарту. Я сидел перед его пультом, и два циферблата смотрели на меня. Вставил. Не скажу, что.',
    ],
    plus: 'сто двадцать соседей, и все с характером',
    minus: 'коза осталась в теплицах, а я к ней привык',
  },
  article: {
    id: 'wastrelzp',
    aliases: ['wastrel-zaporozhye', 'asu-dnepr'],
    ru: {
      title: 'Wastrel: Запорожье',
      lead: `<b>Wastrel: Запорожье</b> — игра о городе, где после конца света осталось открытым одно окошко, и в нём требуют справку.`,
      sections: [
        {
          title: 'Справка 14-б',
          content: `Выдаётся по предъявлении справки 14-а. Справка 14-а выдаётся обладателям 14-б. Способ получить первую известен, но держится в секрете, чтобы не обидеть очередь.`,
        },
        {
          title: 'Сто один процент',
          content: `Предельная скидка, на которую соглашается АСУ «Днепр». Начинает торг со ста четырёх. Ниже не может: лампы.`,
        },
      ],
    },
    en: {
      title: 'Wastrel: Zaporozhye',
      lead: `<b>Wastrel: Zaporozhye</b> is about a town after the end of the world in which one counter is still open, and it wants to see your form.`,
      sections: [],
    },
    caption: ['Кац спрашивает, сколько пальцев', 'Dr Katz asks how many fingers'],
    outside: ['galeforge'],
  },
  remark: {
    text: [
      'Машина сорок лет ждёт одну карту. А я жду, когда вы вынесете корзину. Кто из нас терпеливее?',
      'That machine has waited forty years for one card. I am waiting for you to empty the bin. Which of us is more patient?',
    ],
    excuse: ['Выполняю план на сто один процент', 'I am fulfilling the plan, at a hundred and one per cent'],
  },
};
