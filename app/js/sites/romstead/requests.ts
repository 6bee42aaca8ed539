/*
 * Holds the request book of the ROMSTEAD site: sample requests with ready answers, the store for
 * the visitor's own ones, and the picking of replies to those. Stored requests have no answer
 * field, so answersTo works the replies out anew from the texts on each call. The replies
 * therefore depend on the order of the texts and on the answers table, and changing either can
 * change what an old request appears to have been told.
 */
import { inEnglish, isCross, type Reply, replyTo } from '#kits/sites/answers.ts';
import { Guestbook } from '#kits/sites/entries.ts';

/** What people ask the crew for, and what becomes of it. */
export const firstRequests: readonly { name: string; date: string; text: string; answer: string }[] = [
  {
    name: 'Юра (тот самый)',
    date: '20.11.1998',
    text: 'Вы нашли мой картридж с танками. Фломастер мой. Можно посмотреть, стоит ли там 20 000?',
    answer: 'Паяльник: Стоит! Не дышал на него. Приезжай, поставим 20 001 вместе.',
  },
  {
    name: 'Мама Кнопки',
    date: '18.11.1998',
    text: 'Есть ли игра, после которой дети моют посуду?',
    answer: 'Байт-тётя: Такой не выпускали. Но я мою посуду под музыку пятой зоны, и руки сами бегут.',
  },
  {
    name: 'Серый',
    date: '12.11.1998',
    text: 'ДАЙТЕ 9999 В 1!!!!',
    answer: 'Герц: Разобрали. Игра одна, называется «ПОДОЖДИТЕ». Мы подождали.',
  },
  {
    name: 'Дед с джойстиком',
    date: '06.11.1998',
    text: 'Ищу не игру, а звук: как телевизор щёлкал на третью программу перед тем, как включить приставку.',
    answer: 'Герц: Записал у тёти в Кургане. Щёлк. Выслал на дискете, осторожно, там всё детство.',
  },
];

/**
 * A row pairs a condition with a reply: a pattern over the text, one of the shared tests inEnglish
 * and isCross, or null where no condition is set. Several rows have the same kind of condition, so
 * there is more than one line to choose from.
 */
const answers: readonly Reply[] = [
  [/танк/i, 'Паяльник: Танки есть! «Tank Yard», первая полка. Двор 17 проходят семьёй.'],
  [/хомяк|заяц|зайц|бег/i, 'Герц: Кто быстро бегает, тот в Ring Rush. Он не заяц, он тушканчик, просил подчеркнуть.'],
  [/999|в 1|в одном/i, 'Герц: Мы их разбираем по субботам. Пока рекорд: четыре игры и засохшая муха.'],
  [
    /кубик|фигур|блок|падаю/i,
    'Байт-тётя: Drop Stack на «Покетре». Предупреждаю: конца там нет, я проверяла два отпуска.',
  ],
  [/драка|драться|бой|бить/i, 'Паяльник: Blade Clash. Судье поклонитесь.'],
  [/сломал|не работает|не запуск/i, 'Паяльник: Выньте. Посмотрите на контакты с уважением. Вставьте.'],
  [/спасибо|класс|супер|молодц/i, 'Герц: Прочитали втроём. Байт-тётя взяла высокое «ля».'],
  [null, 'Байт-тётя: Записала в тетрадь. Если картридж есть на свете, он к нам придёт. Они сами приходят.'],
  [inEnglish, 'Герц: PRESS START understood. If the cartridge is on this planet, Byte-aunt will hear it.'],
  [inEnglish, 'Паяльник: We have written it down in pencil and in English. Both are legible.'],
  [isCross, 'Паяльник: Обожглись. Напишите, какая игра подвела, дунем в неё втроём.'],
  [isCross, 'Байт-тётя: Сверила побитно: вы сердитесь. Скажите, на что, я перепроверю и это.'],
  [null, 'Герц: Послушал вашу заявку. Хорошо звучит, чисто. Ищем.'],
  [null, 'Паяльник: Повесил над столом. Буду смотреть на неё, пока паяльник греется.'],
];

/** What the crew says to each request, oldest first. */
export function answersTo(texts: readonly string[]): string[] {
  const said: string[] = [];
  // Hands over the replies given so far, the very array being filled, so that a later pick can
  // take the earlier ones into account.
  for (const text of texts) said.push(replyTo(text, answers, said));
  return said;
}

/**
 * Newest first is what renderRequests counts on when it turns the list round for answersTo. The
 * limits of 40 and 300 equal the maxlength of the form's fields.
 */
export const requests = new Guestbook({
  key: 'orvane_romstead_requests_v1',
  fields: { name: { limit: 40, instead: 'Второй игрок' }, text: { limit: 300, required: true } },
  date: () => '21.11.1998',
  newest: 'first',
  cap: 30,
});
