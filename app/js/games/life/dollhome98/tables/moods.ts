/*
 * Builds the lookup of moodlets, the passing states of mind that add to or take from somebody's
 * mood, keyed by id. A row carries fixed columns plus one column of `key=value` marks, which a
 * small helper picks apart; a mark that is absent becomes an empty string. The result is data
 * only: nothing here counts minutes down or applies a cure, and the object is shared by all
 * importers.
 */
import { rows } from '../rules/core.ts';
import type { Need } from '../rules/types.ts';

interface Moodlet {
  id: string;
  name: string;
  text: string;
  /**
   * Zero does not mean that it ends at once; it has no clock of its own. Timed rows run from 120
   * minutes up to 4320, which is three days.
   */
  mins: number;
  /**
   * Signed: below zero it weighs on the mood, above zero it lifts it. The table spans -50 for fire
   * to 60 for dreamDone.
   */
  value: number;
  /**
   * A word shared by moodlets of one sort, such as fullUp, tasty and awful under `food`, or the
   * four promises. Empty if it belongs to no such group. In this table only timed moodlets have
   * one.
   */
  slot: string;
  /** A need whose satisfaction ends it, or an action that does. */
  cure: Need | '';
  /**
   * The action that ends it, such as `trash_out` for trashSmell, or an empty string. No row sets
   * both this and `cure`, and the rows that use either have zero minutes.
   */
  cureAd: string;
  icon: string;
}

/** Id | name | value | minutes (0 while a cause lasts) | marks | what the paper says of it */
const text = `
hungry|Голод|-15|0|cure=hunger icon=food|Желудок прислал письмо. Без марки.
starving|Сильный голод|-40|0|cure=hunger icon=food|Письма кончились, пошли телеграммы.
fullUp|Сытость|10|180|slot=food icon=food|Пуговица сдалась добровольно.
tasty|Вкусно|18|240|slot=food icon=food|Рецепт просят три улицы.
awful|Невкусно|-14|200|slot=food icon=food|Повар жив и просит понять.
tired|Усталость|-15|0|cure=energy icon=moon|Глаза закрылись на обед.
exhausted|Полное изнеможение|-40|0|cure=energy icon=moon|Стоит. Уже не он, а поза.
rested|Выспался|15|300|slot=sleep icon=moon|Подушка отпустила с благодарностью.
wokenUp|Разбудили|-14|180|slot=sleep icon=moon|Сон был про отпуск.
floorBack|Спина после пола|-12|240|slot=sleep icon=moon|Пол твёрд в убеждениях.
needToilet|Пора|-18|0|cure=bladder icon=wc|Подробности в конце коридора.
accident|Неловкость|-30|180|icon=drop|Просим считать, что это был чай.
grubby|Несвежесть|-10|0|cure=hygiene icon=shower|Соседи открыли окно. Своё.
smelly|Запах|-28|0|cure=hygiene icon=shower|Мухи записались в гости.
fresh|Свежесть|12|240|slot=wash icon=shower|Полотенце сообщает: тепло.
lonely|Одиночество|-16|0|cure=social icon=talk|Поговорил с фикусом. Фикус занят.
bored|Скука|-14|0|cure=fun icon=star|Пересчитал обои.
amused|Весело|14|200|slot=fun icon=laugh|Причина неизвестна, просим не искать.
niceChat|Приятный разговор|10|240|slot=chat icon=talk|Сказано мало, хорошо.
badChat|Неприятный разговор|-12|240|slot=chat icon=storm|Опровержение придумано через час.
newFriend|Новый друг|20|720|icon=talk|Одним «здравствуйте» больше.
inLove|Любовь|25|0|icon=heart|Диагноз подтверждён вздохом.
longing|Тоска по любимым|-12|0|icon=heart|Смотрит на телефон. Телефон смущён.
missFriend|Скучает по другу|-6|0|icon=phone|Шутку хранить негде.
honeymoon|Медовый месяц|40|2880|icon=heart|Мёд местный.
heartbreak|Разбитое сердце|-45|2880|icon=heart|Осколки просим не трогать.
jealous|Ревность|-25|600|icon=eye|Видел. Всё видел. Показалось, но видел.
rejected|Отказ|-18|300|icon=heart|Ответ получен. Вежливый, к сожалению.
gloat|Злорадство|12|120|icon=mask|Чужая тарелка разбилась музыкально.
thrilled|Восторг|16|150|icon=star|Подпрыгнул. Потолок не пострадал.
skillUp|Новое умение|14|360|icon=book|Вчера не умел, сегодня учит других.
mastery|Мастерство|35|1440|icon=star|Дальше только памятник.
promoted|Повышение|30|1440|icon=job|Стул выше, видно больше.
demoted|Понижение|-25|1440|icon=job|Стул тот же. Стол забрали.
fired|Увольнение|-35|1440|icon=job|Кружку отдали. Уже хорошо.
loveJob|Любимое дело|12|0|icon=job|Приходит раньше замка.
wrongJob|Не та работа|-12|0|icon=job|Часы смотрят на него с сочувствием.
overworked|Переработал|-18|0|icon=job|Подписал обед.
truant|Прогул|-8|600|icon=book|Школа скучала первая.
goodGrades|Хорошие оценки|18|1440|icon=book|Дневник лежит раскрытым случайно.
badGrades|Плохие оценки|-18|1440|icon=book|Дневник ушёл к бабушке.
homework|Уроки не сделаны|-8|0|icon=book|Задача 6 ждёт. Задача 7 подсказывает.
dirty|Беспорядок|-8|0|icon=broom|Всё под рукой. Под обеими.
filthy|Грязно|-20|0|icon=broom|Пятно просит прописку.
trashSmell|Мусор пахнет|-8|0|cureAd=trash_out icon=trash|Запах вышел, мусор остался.
dirtyToilet|Грязный унитаз|-6|0|cureAd=scrub_toilet icon=wc|Не будем об этом. Будем мыть.
brokenToilet|Унитаз засорён|-16|0|cureAd=repair icon=wc|Единственный был.
brokenThings|Всё ломается|-10|0|cureAd=repair icon=wrench|Сломалось то, чем чинят.
flood|Потоп|-14|0|icon=drop|Ковёр плавает лучше хозяина.
cleanHome|Чистый дом|10|400|icon=broom|Дышать можно. Трогать страшно.
fire|Пожар!|-50|0|icon=fire|СРОЧНО. Подробности горят.
burn|Ожог|-14|300|icon=fire|Плита извинилась искрой.
robbed|Обокрали|-30|1440|icon=mask|Вынесли самое дорогое и самое нелепое.
repairBill|Счёт за ремонт|-8|400|icon=coin|Гайка золотая, судя по счёту.
repo|Описали имущество|-30|1440|icon=coin|Коллектор похвалил обои.
paintingSold|Картина продана|22|900|icon=brush|Купил мужчина. Повесил. Отошёл.
published|Напечатали|28|1440|icon=pen|Опечатка всего одна, в фамилии.
bigCatch|Вот такая рыба|18|600|icon=fish|Размер уточняется руками.
garden|Сад вокруг|12|0|icon=leaf|Кабачок смотрит преданно.
foundIt|Находка|12|300|icon=coin|Потерявший, мы вас понимаем.
party|Хороший вечер|25|1440|icon=star|Ушли последними. Хозяева тоже.
partyFlop|Скучный вечер|-15|900|icon=star|Гости рассматривали шторы.
newHome|Новый дом|20|2880|icon=home|Ключ подошёл со второго раза.
comforted|Утешили|15|300|icon=talk|Сказали «ну-ну». Помогло.
stoveWorry|А плита?|-10|0|cureAd=stove_check icon=fire|Выключена. Но если нет?
promise1|Слово сдержано|12|400|slot=promise icon=star|Обещал и сделал. В номер!
promise2|Два слова подряд|18|500|slot=promise icon=star|Люди оборачиваются.
promise3|Три слова подряд|25|600|slot=promise icon=star|Редакция завела папку.
promise4|Человек слова|35|900|slot=promise icon=star|Слово сдаётся в аренду под залог.
dreamDone|Мечта сбылась|60|4320|icon=star|Что теперь? Теперь чай.
`;

/**
 * Entries keep the order of the table, and a repeated id would silently replace the earlier row.
 * Value comes before minutes in the text, the reverse of the interface, so take care when adding a
 * row.
 */
export const MOODLETS: Readonly<Record<string, Moodlet>> = Object.fromEntries(
  rows(text).map(([id, name, value, mins, marks, words]) => {
    // The key must start the column or follow a space, and the equals sign must come straight
    // after it. That keeps `cure` apart from `cureAd`: for `cureAd=repair icon=wc`, asking for
    // `cure` gives '' and asking for `cureAd` gives 'repair'. Values end at the next space, so
    // they cannot contain one.
    const of = (key: string) => new RegExp(`(?:^| )${key}=(\\S+)`).exec(marks!)?.[1] ?? '';
    // `satisfies` makes the compiler report a missing or misspelt field right here. It does not
    // check `cure`, which is cast, so a wrong need in the table goes unnoticed.
    return [
      id!,
      {
        id: id!,
        name: name!,
        text: words!,
        mins: Number(mins),
        value: Number(value),
        slot: of('slot'),
        cure: of('cure') as Need | '',
        cureAd: of('cureAd'),
        icon: of('icon'),
      } satisfies Moodlet,
    ];
  }),
);
