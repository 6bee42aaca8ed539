export { topics } from './bodies.ts';

export const recipients: readonly { id: string; label: string; topics: readonly string[] }[] = [
  { id: 'grandmother', label: 'Бабушке', topics: ['jam', 'saturday', 'internet'] },
  { id: 'friend', label: 'Другу', topics: ['screwdriver', 'visit', 'silence'] },
  { id: 'dear', label: 'Тому, кто нравится', topics: ['confession', 'cinema', 'noReason'] },
  { id: 'boss', label: 'Начальнику', topics: ['holiday', 'salary', 'late'] },
  { id: 'office', label: 'В домоуправление', topics: ['heating', 'drill', 'lamp'] },
  { id: 'magazine', label: 'В журнал', topics: ['memory', 'praise', 'idea'] },
  { id: 'frost', label: 'Деду Морозу', topics: ['wish', 'report'] },
  { id: 'future', label: 'Себе через десять лет', topics: ['questions', 'advice'] },
];

export const tones: readonly { id: string; label: string }[] = [
  { id: 'formal', label: 'Официально' },
  { id: 'warm', label: 'Тепло' },
  { id: 'shy', label: 'Робко' },
  { id: 'merry', label: 'Весело' },
];

export const greetings: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  grandmother: {
    formal: 'Уважаемая бабушка!',
    warm: 'Дорогая бабушка!',
    shy: 'Бабушка, это я.',
    merry: 'Главнокомандующей блинами!',
  },
  friend: {
    formal: 'Многоуважаемый друг!',
    warm: 'Привет, дружище!',
    shy: 'Привет. Это я. Помнишь?',
    merry: 'Здорово, пропажа!',
  },
  dear: {
    formal: 'Уважаемый адресат моих мыслей!',
    warm: 'Здравствуй, мой хороший человек!',
    shy: 'Здравствуй. Только не смейся.',
    merry: 'Привет самому красивому окну на твоей улице!',
  },
  boss: {
    formal: 'Уважаемый начальник отдела!',
    warm: 'Добрый день!',
    shy: 'Здравствуйте. Я на минутку.',
    merry: 'Капитану нашего этажа!',
  },
  office: {
    formal: 'Уважаемое домоуправление!',
    warm: 'Здравствуйте, хранители труб и лестниц!',
    shy: 'Простите, что опять отвлекаю.',
    merry: 'Повелителям вентилей и ключа от чердака!',
  },
  magazine: {
    formal: 'Уважаемая редакция!',
    warm: 'Здравствуйте, дорогая редакция!',
    shy: 'Здравствуйте. Можно не печатать.',
    merry: 'Привет людям, которые играют на работе!',
  },
  frost: {
    formal: 'Уважаемый Дед Мороз!',
    warm: 'Здравствуйте, Дедушка Мороз!',
    shy: 'Дедушка Мороз, вы меня вряд ли помните.',
    merry: 'Генеральному директору зимы!',
  },
  future: {
    formal: 'Заявителю от заявителя.',
    warm: 'Здравствуй! Это снова мы.',
    shy: 'Привет. Узнаёшь почерк?',
    merry: 'Эй, в будущем! Как слышно?',
  },
};

export const toneLines: Readonly<Record<string, string>> = {
  formal: 'Прошу рассмотреть письмо в установленном порядке. Приложение: один чистый лист для ответа.',
  warm: 'Вот и всё, что хотелось сказать. Остальное лучше говорить вслух, за чаем.',
  shy: 'Если письмо пришло не вовремя, можно считать, что его потеряла почта. Почта поймёт.',
  merry: 'Письмо проверено на ошибки, вирусы и крошки. Крошки найдены.',
};

export const closings: Readonly<Record<string, string>> = {
  formal: 'С уважением,',
  warm: 'С теплом,',
  shy: 'Простите за почерк,',
  merry: 'Жму руку, лапу и Ctrl+S,',
};
