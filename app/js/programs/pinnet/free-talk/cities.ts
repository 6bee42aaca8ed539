/*
 * Plays the game of cities with the user. The game keeps two things between moves, the names
 * already used and the letter now wanted, and both change whenever a city is accepted or named.
 * `begin` has to come first; after that each message goes to `answer`, which returns a reply, the
 * word that the game is over, or nothing when the message was no move at all.
 */
import type { Reply } from './free-talk.ts';

/**
 * Each piece but the last ends with a space; without it two names would run together into one.
 */
const cities = (
  'Абакан Алматы Амстердам Анапа Анкара Архангельск Астрахань Афины Баку Барнаул Батуми Берлин Брянск Будапешт Вена ' +
  'Верона Владивосток Владимир Вологда Воронеж Выборг Вязьма Гамбург Гатчина Гомель Гродно Дербент Дрезден Дубна Дублин ' +
  'Евпатория Екатеринбург Елабуга Ереван Ессентуки Женева Житомир Жуковский Загреб Звенигород Зеленоград Златоуст Иваново ' +
  'Ижевск Иркутск Истра Йошкар-Ола Казань Калининград Калуга Карасук Кельн Киев Киров Коломна Кострома Краснодар Курск ' +
  'Лимасол Липецк Лиссабон Лондон Луга Магадан Мадрид Минск Мурманск Муром Мышкин Нальчик Новосибирск Норильск Ницца ' +
  'Обнинск Одесса Омск Орел Оренбург Осло Павловск Париж Пенза Пермь Петрозаводск Прага Псков Пятигорск Рига Рим Ростов ' +
  'Рыбинск Рязань Самара Саратов Севастополь Смоленск Сочи Суздаль Сургут Тамбов Таллин Тарту Тверь Томск Торжок Тула ' +
  'Тюмень Углич Ужгород Улан-Удэ Ульяновск Уфа Феодосия Флоренция Франкфурт Хабаровск Ханой Хельсинки Химки Цюрих ' +
  'Чебоксары Челябинск Череповец Чита Шанхай Шуя Шатура Щелково Щецин Электросталь Элиста Энгельс Эдинбург Югорск Юрмала ' +
  'Юрьевец Якутск Ялта Ярославль Ямполь'
).split(' ');

/**
 * Names are compared in this form only, so «Щёлково» finds «Щелково».
 */
const plain = (word: string): string => word.toLowerCase().replaceAll('ё', 'е');
/** No city begins with some letters, so the one before them counts. */
const lastLetter = (city: string): string =>
  plain(city)
    .replace(/[ьъы]+$/, '')
    .replace(/й$/, 'и')
    .at(-1) ?? '';

/** The game of cities: each begins with the letter on which the one before has ended. */
export class CitiesGame {
  private readonly named = new Set<string>();
  private letter = '';

  begin(): string {
    this.named.clear();
    // The list is never empty, so there is always a first city.
    const first = cities[Math.floor(Math.random() * cities.length)] as string;
    return `Играем! Начну я: ${this.name(first)}`;
  }

  private name(city: string): string {
    // Used names and the wanted letter change together: «Казань» is noted and asks for «Н», since
    // the soft sign does not count.
    this.named.add(plain(city));
    this.letter = lastLetter(city);
    return `${city}. Вам на «${this.letter.toUpperCase()}».`;
  }

  /** Answers a city; whoever says something else has stopped playing. */
  answer(message: string): Reply | 'over' | undefined {
    const city = message.trim().replace(/[.!]+$/, '');
    // Checked before anything else, or «сдаюсь» would pass for a city when the letter is «С».
    if (/^(сдаюсь|хватит|стоп|не знаю|надоело)$/i.test(city)) return 'over';
    const isKnown = cities.some((each) => plain(each) === plain(city));
    const fits = plain(city).startsWith(this.letter);
    // The list is not complete, so a single word of three letters or more that begins with the
    // right letter is accepted too. A listed city with the wrong letter goes on and is corrected.
    if (!isKnown && !(fits && /^[а-яё]{3,}(-[а-яё]+)*$/i.test(city))) return undefined;
    const mood = '🌐';
    // The wanted letter stays as it was, and the user may try again.
    if (!fits) return { text: `Нужно на «${this.letter.toUpperCase()}». Я слежу, мне доверили алфавит.`, mood };
    if (this.named.has(plain(city)))
      return { text: `${city} уже был. Второй раз туда не ездим, билеты дорогие.`, mood };
    // Noted before the choice below: «Анапа» begins and ends with the same letter and could
    // otherwise be given back as the answer.
    this.named.add(plain(city));
    const wanted = lastLetter(city);
    const free = cities.filter((each) => plain(each).startsWith(wanted) && !this.named.has(plain(each)));
    // With nothing free the index is 0 and the result undefined, which means that the user has
    // won.
    const next = free[Math.floor(Math.random() * free.length)];
    if (next) return { text: this.name(next), mood };
    return {
      text: `На «${wanted.toUpperCase()}»... на «${wanted.toUpperCase()}»... Всё, карта кончилась. Вы победили!`,
      mood: '🏆',
      anim: 'congratulate',
      isOver: true,
    };
  }
}
