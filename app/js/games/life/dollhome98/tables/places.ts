/*
 * Describes the town in two layers: what each place is, and where it stands. The text table
 * becomes a lookup by id when the module loads, while BLOCKS and OUTSKIRTS are plain literals that
 * refer to the same ids. Each id of the table is set down exactly once, either in a block or
 * beyond the streets, and nothing here checks this, so a new place needs both a row and a spot.
 * The `h` lots have no row, and code that walks the blocks must handle them before looking up an
 * id.
 */
import { rows } from '../rules/core.ts';
import type { LotKind } from '../rules/types.ts';

/**
 * One row of the table, with its cells kept as strings. It knows nothing of position or size:
 * those come from BLOCKS, where `lab*2` takes two lots, or from the numbers in OUTSKIRTS.
 */
export interface Place {
  /**
   * Shared by the lookup key, the layout below and the goals of the tasks table, as in
   * `visit:lab:3`. In BLOCKS a space, a slash and an asterisk have meanings of their own, so an id
   * must contain none of them, and it must not be a bare `h`.
   */
  id: string;
  /**
   * Says how the lot is classed, not what is built on it. `plot` covers the bakery and the dachas
   * as well as bare ground such as `plot1`, and the pier is `work` while the lighthouse is `park`.
   * To learn whether a building stands there, read `look` instead.
   */
  kind: LotKind;
  name: string;
  /** Storeys, wall, roof, roof's form, and what stands around. */
  look: string;
  /**
   * The last cell of the row. Commas, dashes and quotes are fine in it, but a pipe would start
   * another cell and the rest of the sentence would be lost.
   */
  about: string;
}

/**
 * The fourth cell comes in two forms. Four words describe a building: `3 brick slate flat` is
 * three storeys, a brick wall and a flat slate roof. A single word such as `plaza`, `trees` or
 * `empty` describes open ground. When a place is moved or resized, keep the sum in its half of the
 * block: on either side of the slash the sizes add up to three lots, as in `lab*2 repair`.
 */
const text = `
press|work|Редакция «Вечернего Затона»|3 brick slate flat|Здесь ставят запятые. Иногда на место.
townhall|work|Ратуша|3 cream copper hip|Мэр принимает. Что принимает, не уточняется.
police|work|Участок|2 blue slate flat|Найдём. Подождите на скамейке.
fire|work|Пожарная часть|2 brick red flat|Просим не звонить проверить.
hospital|work|Больница имени Йода|3 white slate flat|Тихий час круглые сутки.
bank|work|Контора «Дебет»|4 stone slate flat|Ваши деньги спят. Не шумите.
lab|work|Институт погоды|3 white slate flat|Завтра будет. Какая, решают.
restaurant|work|Ресторан «Камбала»|1 cream red hip|Одна сторона прожарена, вторая смотрит.
stadium|work|Стадион «Ничья»|2 white copper flat|Наши забили. Кому, выясняем.
hall|work|Филармония|3 cream copper hip|Кашель в антракте бесплатно.
cannery|work|Консервный завод «Килька»|2 brick slate gable|Двадцать две в банке, и все дружат.
warehouse|work|Склад №0|1 stone slate flat|Закрыт. Закрыт, сказано. А вы от кого?
school|school|Школа №1 (второй нет)|2 brick red hip|Звонок для учителя, но бегут все.
shop|shop|Магазин «Утро»|1 yellow red gable|Принимаем рыбу, овощи и странное.
cafe|shop|Кафе «Пенка»|1 mint red hip|Пенку можно снять. Спорить нельзя.
books|shop|Книжный «Переплёт»|2 blue slate gable|Конец книг не рассказываем. Сами не знаем.
cinema|shop|Кинотеатр «Волна»|2 pink slate flat|Рядом с вами кто-то уже смотрел.
museum|shop|Музей затона|2 cream copper hip|Якорь подлинный. Корабль не нашли.
library|shop|Библиотека|2 brick slate hip|Тссс.
market|shop|Рынок|1 yellow copper gable|Огурец вчера был дешевле и добрее.
hostel|home|Дом одиноких людей|4 cream red hip|Тридцать комнат, тридцать чайников.
hotel|plot|Гостиница «Сезон»|3 white red hip|Сезон был. Хороший был сезон.
square|park|Площадь Поправки|plaza|В центре фонтан. Вчера мы писали «в центре внимания».
park|park|Парк «Скамейка»|trees|Скамеек двенадцать, свободная одна.
riverside|park|Набережная речки Шепелявки|benches|Течёт тихо, говорит неразборчиво.
playground|park|Детская площадка|play|Взрослые на горку по одному.
cemetery|park|Старое кладбище|tombs|Тихие соседи. Рекомендуем.
orchard|park|Общий сад|orchard|Рвать можно. Рвать и жаловаться нельзя.
allot|park|Огороды «Рассвет»|allot|Участок 6 меняет кабачки. На что угодно.
pier|work|Причал и лодочная|1 blue slate gable|Лодка №4 просит её не брать.
lighthouse|park|Маяк|light|Мигает всем. Отвечает одна женщина в порту.
beach|park|Пляж «Первый»|beach|Песок выдают на входе, сдают в ботинках.
beach2|park|Пляж «Второй»|beach|Спокойнее первого, отчего все здесь.
lookout|park|Горка с видом|benches|Видно всё. Вас тоже.
glade|park|Поляна|trees|Гриб просит не называть место.
dacha1|plot|Дача Сверчка|1 mint slate gable|Хозяин приедет в июне. Год не сказал.
dacha2|plot|Дача «Ах»|1 pink red gable|Сдаётся со вздохом.
dacha3|plot|Дом с объявлением|1 white slate gable|Продаётся. Торг. Слёзы.
dacha4|plot|Дом композитора|2 cream red hip|Мемориальная доска пустая, он ещё решает.
garage1|plot|Гаражи «Мотор»|1 stone slate flat|Пахнет маслом и разводом.
garage2|plot|Гаражи «Мотор-2»|1 stone slate flat|Первые поссорились.
plot1|plot|Участок 17|empty|Продаётся вид. Земля в подарок.
plot2|plot|Участок 18|empty|Здесь будет дом. Плакат выцвел.
plot3|plot|Участок 19|empty|Найден клад. Закопан обратно, мешал.
plot4|plot|Участок 20|orchard|Яблони ничьи. Сторож чей-то.
plot5|plot|Участок 21|benches|Скамейка смотрит на место, где было море.
plot6|plot|Участок 22|trees|Срубить нельзя: в переписке с мэрией.
plot7|plot|Участок 23|empty|Коза не входит. Коза уже вошла.
plot8|plot|Участок 24|allot|Кто-то сажает по ночам морковь. Спасибо.
bakery|plot|Пекарня «Корочка»|1 yellow red gable|Хлеб вчерашний, запах сегодняшний.
barber|plot|Парикмахерская «Вихор»|1 pink slate gable|Стрижём как вышло.
laundry|plot|Прачечная «Пара»|1 blue slate gable|Носки приходят парой, уходят в одиночку.
post|plot|Почта|1 blue red hip|Письмо дойдёт. Оно пешком.
pharmacy|plot|Аптека «Будьте»|1 white copper gable|От всего. Запивать.
repair|plot|Мастерская «Ещё послужит»|1 stone slate gable|Чинили часы. Теперь это тостер.
vet|plot|Ветеринар|1 mint slate gable|Кот записан на вторник. Кот против.
chess_club|plot|Клуб «Пат»|1 cream slate hip|Ходят редко.
sauna|plot|Баня №2|1 brick red gable|Первая сгорела. Парились.
depot|plot|Автобусный парк|2 yellow slate flat|Автобус ушёл. Куда, разбираемся.
dacha5|plot|Дача адмирала|2 white slate hip|Адмирал сухопутный, но громкий.
dacha6|plot|Дача «Тишина»|1 mint copper gable|Сосед купил барабаны.
dacha7|plot|Дом с привидением|2 stone slate gable|Привидение просит не врать: живёт напротив.
dacha8|plot|Дом без номера|1 cream slate gable|Почтальон ищет. Бодрит.
dacha9|plot|Дача поэта|1 pink copper gable|Рифма к «забору» объявлена в розыск.
green1|park|Сквер Опечаток|benches|Открыт «горожянам».
green2|park|Собачья поляна|trees|Хозяев держать на поводке.
green3|park|Розарий|roses|Нюхать по очереди.
green4|park|Сад камней|stones|Растут медленно.
green5|park|Площадка для споров|benches|Понедельник за, вторник против.
green6|park|Берёзовая роща|trees|Обнимать разрешено, берёзы предупреждены.
`;

/**
 * The id is stored twice, as the key and inside the record, so a place can be passed around
 * without its key. If two rows shared an id, the later would silently replace the earlier. `kind
 * as LotKind` is a bare cast: a misspelt kind compiles and goes into the record as it stands.
 * `look` is passed on unsplit, so whoever draws the place has to tell its two forms apart.
 */
export const PLACES: Readonly<Record<string, Place>> = Object.fromEntries(
  rows(text).map(([id, kind, name, look, about]) => [
    id!,
    { id: id!, kind: kind as LotKind, name: name!, look: look!, about: about! },
  ]),
);

/**
 * The blocks from north to south and from west to east, each with its lots along the upper and the lower street. `h` is a
 * family's house; a number tells how many lots a place takes. The order is frozen: saves name lots by it.
 */
export const BLOCKS: readonly (readonly string[])[] = [
  [
    'h dacha8 h / h plot1 green6',
    'h h dacha1 / dacha5 h h',
    'lab*2 repair / h h allot',
    'laundry plot2 h / dacha6 h dacha2',
    'cemetery*2 plot3 / h green5 dacha3',
  ],
  [
    'h h plot4 / green4 school*2',
    'h h green3 / library h playground',
    'townhall press bank / square*3',
    'police fire plot5 / hospital*2 h',
    'green2 h garage1 / stadium*3',
  ],
  [
    'h sauna plot6 / h h garage2',
    'shop cafe books / vet h h',
    'cinema hall*2 / restaurant museum market',
    'park*3 / hostel*2 bakery',
    'h plot7 h / dacha9 orchard h',
  ],
  [
    'cannery*2 warehouse / plot8 h barber',
    'h h pharmacy / dacha4 hotel*2',
    'riverside*3 / h green1 h',
    'h dacha7 h / h post h',
    'h depot h / h chess_club h',
  ],
];

/** Beyond the streets: id, place and size. */
export const OUTSKIRTS: readonly (readonly [id: string, x: number, z: number, w: number, d: number])[] = [
  ['pier', 196, 268, 14, 12],
  ['beach', 100, 269, 34, 13],
  ['beach2', 250, 269, 34, 13],
  ['lighthouse', 24, 292, 14, 14],
  ['lookout', 150, 38, 18, 12],
  ['glade', 290, 34, 18, 14],
];
