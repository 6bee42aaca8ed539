/*
 * Turns two text tables of character traits into records keyed by id, one table for traits that
 * can be chosen and one for those that life hands out. Both go through the same parser, so their
 * columns must stay alike, and a single lookup searches the two in turn. A record holds words for
 * display beside plain data for other code: wishes, exclusions, rates at which needs fall and
 * weighted pastimes. The records are built once at load, and nothing here changes them later.
 */
import { rows } from '../rules/core.ts';

/**
 * `needs` is keyed by need while `pastimes` stays a list of pairs, so pastimes keep their written
 * order and a need written twice would keep only its last rate.
 */
interface Trait {
  /**
   * Wishes refer to traits by this word in their `traits=` and `likes=` marks, and other traits do
   * so in `against`, so a rename touches all three places.
   */
  id: string;
  name: string;
  /** The form for a woman. */
  her: string;
  text: string;
  /** What wishes go with it. */
  wishes: string[];
  /** Which others it rules out. */
  against: string[];
  /** How fast needs fall: `hunger` 1.3. */
  needs: Record<string, number>;
  /** What somebody likes doing unasked, and how much. */
  pastimes: [ad: string, weight: number][];
}

/** Id | him | her | wishes | against | needs | unasked | what the paper says */
const text = `
neat|Чистюля|Чистюля|calm|slob|hygiene:1.1|wash_dishes:2,bed_make:4,dresser_tidy:3|Протёр ручку двери, дверь и гостя.
slob|Неряха|Неряха|freedom|neat,perfectionist|hygiene:.7|sofa_sit:4,trash_dig:1|Под кроватью найден суп.
friendly|Душа компании|Душа компании|friends|loner|social:1.3|phone_chat:5,computer_chat:2|Здоровается с теми, кто спиной.
loner|Одиночка|Одиночка|calm,nature|friendly,partyAnimal|social:.5|book_read:4,plant_talk:4,cloud_watch:2|Пошёл туда, где никого. Там был ещё один.
hotHeaded|Вспыльчивый|Вспыльчивая|freedom|calmSoul|fun:1.1|punchbag_hit:5,gnome_kick:2|Поссорился с лифтом в одноэтажном доме.
calmSoul|Невозмутимый|Невозмутимая|calm|hotHeaded,neurotic,excitable|fun:.8|meditate:3,sofa_sit:3|Пожар заметил, допил чай, потушил чаем.
neurotic|Тревожный|Тревожная|calm|calmSoul,brave|fun:1.2|stove_check:5,detector_test:3,gnome_ask:2|Вернулся проверить плиту из другого города.
brave|Смелый|Смелая|adventure|neurotic,coward|energy:.95|telescope_look:2,jog:2|Зашёл в мэрию без очереди.
coward|Осторожный|Осторожная|calm|brave|fun:1.1|tv_watch:4,sofa_sit:2|Боится чайника, когда тот свистит.
artistic|Художник|Художница|culture|-|fun:1.1|paint:7,guitar_play:3,desk_draw:3|Нарисовал тишину. Вышло громко.
bookworm|Книжный червь|Книжный червь|culture,calm|-|fun:.9|book_read:8,bed_read:5,write_practice:2|Дочитал инструкцию и заплакал.
genius|Гений|Гений|culture|-|fun:1.1|chess_play:6,chess_study:4,telescope_look:4|Открыл закон. Закрыл, дуло.
handy|Мастер на все руки|Мастерица|work|-|fun:1|tinker:6,build_thing:6|Починил соседу то, что не ломалось.
clumsy|Растяпа|Растяпа|family|-|fun:1|fridge_look:3|Уронил поднятое.
lazy|Лежебока|Лежебока|calm|athleticSoul,workaholic|energy:1.25|bed_nap:6,tv_watch:6,bed_think:3|Встал. Вернулся за тапком. Остался.
athleticSoul|Спортсмен|Спортсменка|fitness|lazy|energy:.85|treadmill_run:5,weights_lift:5,jog:5,stretch:3|Обогнал автобус, который стоял.
workaholic|Трудоголик|Трудоголик|work|lazy|fun:.85|job_home:3,write_practice:3|В отпуске помогал вывеске висеть.
familyOriented|Семьянин|Хозяйка очага|family|-|social:1.1|book_aloud:4,tv_watch:2|Знает дни рождения кастрюль.
flirty|Ловелас|Кокетка|love|-|social:1.15|mirror_admire:5|Подмигнул двоим, записали трое.
evil|Злодей|Злодейка|freedom|goodTrait|social:.8|phone_prank:3,gnome_kick:3|Съел последний кусок у всех на виду.
goodTrait|Добряк|Добрая душа|family,friends|evil|social:1.05|plant_water:4|Уступил место в пустом автобусе.
goodHumor|Шутник|Шутница|friends|grumpy|fun:.9|mirror_faces:4,tell_jokes:3|Смешит даже бухгалтерию. В квартал.
grumpy|Ворчун|Ворчунья|calm|goodHumor|fun:1.2|sofa_read:5,tv_news:4|Недоволен этой строкой.
excitable|Восторженный|Восторженная|adventure,friends|calmSoul|fun:1.15|stereo_dance:5,tv_sport:3,sing_yard:3|Увидел хлеб. Какой хлеб!
naturalCook|Кулинар|Кулинарка|home|-|hunger:1|tv_cook:4,book_cook:4,drink_tea:2|Суп выходит к нему сам.
vegetarian|Вегетарианец|Вегетарианка|nature|-|hunger:1|plant_water:3|Извинился перед морковью.
greenThumb|Садовод|Садовница|nature|-|fun:1|garden_water:6,garden_weed:5,plant_talk:4|Палка, которой подпёрли дверь, зацвела.
angler|Рыболов|Рыболовка|nature,calm|-|fun:.95|pond_fish:7,aquarium_watch:3|Рыба знает его в лицо и не берёт.
lucky|Везунчик|Везучая|adventure|unlucky|fun:1|fountain_coin:3,sofa_cushions:2|Споткнулся об рубль.
unlucky|Невезучий|Невезучая|calm|lucky|fun:1.05|bed_think:3|Бутерброд упал вверх. На потолок.
perfectionist|Перфекционист|Перфекционистка|work|slob|fun:1.1|book_sort:4,dresser_tidy:4,clock_wind:2|Переставил запятую. Поставил обратно.
partyAnimal|Гуляка|Гуляка|friends,freedom|loner|social:1.2|party_dance:6,radio_listen:4|Пришёл на чужую свадьбу и всех поженил.
`;
/** Nobody chooses these: life gives them. */
const hidden = `
elderSoul|Старая закалка|Старая закалка|calm|-|fun:.9|chair_rock:4,clock_wind:3|Помнит, где раньше был магазин.
tearful|Плаксивый|Плаксивая|calm|-|fun:1.1|guitar_sad:5|Плакал над рекламой утюгов.
inappropriate|Бестактный|Бестактная|freedom|-|social:1|phone_prank:3|Поздравил с разводом. Развода не было.
agoraphobic|Домосед|Домоседка|calm|-|fun:1|tv_watch:4|Вышел на балкон. Вернулся с впечатлениями.
childish|Вечный ребёнок|Вечный ребёнок|freedom|-|fun:1.2|toy_remember:4,trampoline_jump:4|Паспорт раскрасил.
schmoozer|Подлиза|Подлиза|work|-|social:1|phone_chat:3|Похвалил галстук начальника. Начальник без галстука.
easilyImpressed|Впечатлительный|Впечатлительная|friends|-|fun:.95|statue_view:3|Ух ты, строка.
`;

/**
 * Lists are split at commas and pairs at the colon: `hygiene:1.1` becomes the entry hygiene 1.1,
 * and `wash_dishes:2,bed_make:4` becomes two pairs with weights 2 and 4. A lone dash under
 * `against` is kept as a list of one dash, so test that field with `includes` and not by its
 * length. A pair without its colon would get NaN as its number.
 */
const parse = (source: string) =>
  Object.fromEntries(
    rows(source).map(([id, name, her, wishes, against, needs, pastimes, words]) => [
      id!,
      {
        id: id!,
        name: name!,
        her: her!,
        text: words!,
        wishes: wishes!.split(','),
        against: against!.split(','),
        needs: Object.fromEntries(needs!.split(',').map((one) => [one.split(':')[0]!, Number(one.split(':')[1])])),
        pastimes: pastimes!.split(',').map((one): [string, number] => [one.split(':')[0]!, Number(one.split(':')[1])]),
      } satisfies Trait,
    ]),
  );

/**
 * Exclusions are written on both sides, `neat` naming `slob` and `slob` naming `neat`. The parser
 * adds no reverse entry, so a new conflict needs both rows edited.
 */
export const TRAITS: Readonly<Record<string, Trait>> = parse(text);
/**
 * Kept out of TRAITS so that going through that record for a choice never offers these.
 */
export const HIDDEN_TRAITS: Readonly<Record<string, Trait>> = parse(hidden);
/**
 * Looks among the choosable traits first, so an id present in both tables would give the one from
 * TRAITS. An unknown id gives undefined, which callers have to handle.
 */
export const traitOf = (id: string): Trait | undefined => TRAITS[id] ?? HIDDEN_TRAITS[id];
