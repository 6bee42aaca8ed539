/** Until the club has found a stamp, in milliseconds. */
export const letterTime = 45_000;

/** To whoever has left an address in the titles. */
export const welcome = (name: string) => ({
  from: 'Юля-тян <inkreel@mail98.nom>',
  subject: 'Вы в титрах!',
  body: `Коннитива, ${name}!\n\nЭто Юля из Inkreel. Вы оставили адрес, а мы как раз вырезали конверт из обложки двенадцатого номера.\n\nВы идёте в конце, между Дядей Колей и благодарностью бабушке. Если поставить на паузу, видно, что вы машете.\n\nПишите нам, мы перематываем до вас.\n\nЮля-тян ^_^`,
});

const callers = [
  {
    from: 'KaTeNoK_13 <katenok_13@mail98.nom>',
    subject: 'ПО ОБЪЯВЛЕНИЮ!!!',
    body: 'привет!!! я оторвала твой хвостик!!\n\nу меня того что ты ищешь нет но я очень хотела оторвать. зато есть фанфик. меняю на «прочитать»\n\nкатя',
  },
  {
    from: 'Пружина <pruzhina@mail98.nom>',
    subject: 'Объявление. Это я оторвала второй',
    body: 'Здравствуйте! Увидела объявление, подпрыгнула.\n\nМеняться готова. У меня есть варенье и один медведь, но медведь не меняется, он просто постоит рядом.\n\nНапишите, что выбрали!\n\nПружина, Пермь',
  },
  {
    from: 'Юри <yuri@mail98.nom>',
    subject: 'Хвостик',
    body: 'Алло. Это по объявлению.\n\n(пауза)\n\nНадо подумать. Но бумажку я положил в карман, и теперь там тепло.\n\nЮри, Самара',
  },
] as const;

/** From whoever has torn off a tab of an advertisement. */
export const tornOff = (before: number) => callers[before % callers.length]!;
