// What the partner knows, in the order in which it is needed.
import type { Game } from '../kit/stage/game.ts';
import { finale, GIFTS, placed, robotHere } from './story.ts';

/**
 * Checks the latest step first: a read label outranks the parcel in the inventory, and without
 * either the hint points at the floor.
 */
const actOne = ({ flags, inv }: Game): string =>
  flags.labelRead
    ? 'Мы знаем адрес! Северный полюс! Машина на улице, она мёрзнет без дела!'
    : inv.includes('parcel')
      ? 'У посылки бирка в инее! Давай её погреем! У нас в бюро есть батарея, она тёплая и ничья!'
      : 'На полу посылка! Она дрожит! Возьмём её, пока она не ушла сама!';

/**
 * Works through three states: not yet under the plane, under it, and dizzy. The dizzy state is
 * looked at only once santaUnder is set.
 */
const finaleHint = ({ flags }: Game): string =>
  !flags.santaUnder
    ? 'Над мастерской висит самолётик с шаром! Пусть Санта встанет под него! Скажем, что самолётик сломался, он же чинит!'
    : flags.santaDizzy
      ? 'У него звёздочки! Рыба на пружине! Рыба! Рыба!'
      : 'Он под самолётиком! Отпусти шарик! Шарик хочет вниз!';

/** What keeps the three spirits here. */
const spirits = (g: Game): string => {
  // The tests follow the order of the tasks and the first open one gives the hint: the letters,
  // the gift for Nibbet, the talk with the round spirit, the gift for the sergeant, then whatever
  // is left in GIFTS.
  const { flags } = g;
  if (!flags.lettersRead) return 'У Санты наверху гора писем! Он вышел, а письма нет! Почитаем? Они же кому-то!';
  // Later flags are tested along with the step's own, so a player who already has maryGot is not
  // sent back to the maze.
  if (!flags.giftNibbet && !flags.maryGot && !flags.mazeSet)
    return g.has('maze')
      ? 'В прошлом есть нора, а у нас лабиринт! Они созданы друг для друга!'
      : 'Ниббет сидит у нас на карнизе! У него был лабиринт! Нам же нужен кто-нибудь маленький!';
  if (!flags.giftNibbet && !flags.maryGot)
    return 'Мама сидит в норе! Включи телевизор, там неправильно солят! Она не выдержит!';
  if (!flags.giftNibbet) return 'Мэри надо подарить маленькому Ниббету! Сначала в машину-жука, потом в коробку!';
  if (!flags.presentSeen) return 'Круглый дух стоит и не рассказывает! Спросим его! Он лопнет!';
  if (!flags.giftRoach)
    return flags.snowGot
      ? 'Сержант просил зиму! Снежок в жука! Потом руки помоем!'
      : 'На полюсе есть жёлтый снег! Сержант не уточнял цвет!';
  // Takes the first gift whose flag is unset. When all are given the filtered list is empty, wish
  // is undefined and the closing line is used. The name is put in lower case because it stands
  // inside a sentence.
  const [wish] = GIFTS.filter(({ flag }) => !flags[flag]);
  return wish
    ? `Ещё не все подарки! «${wish.to}: ${wish.name.toLowerCase()}!» Я помню все письма! Я их выучил, они грустные!`
    : 'Всё подарили! Сейчас будет спасибо! Правда?';
};

/**
 * Returns undefined when it has nothing to say, either because the topiary is done or because the
 * tears are collected but the can is not in the inventory. plimbHint then goes on to riders.
 */
const workshop = ({ flags, inv }: Game): string | undefined =>
  flags.topiary
    ? undefined
    : !flags.canGot
      ? 'У дверей мастерской лейка! Она стоит одна!'
      : !flags.tears
        ? 'В мастерской плачет эльф! Давай подставим ему что-нибудь, чтобы не пропало!'
        : inv.includes('can')
          ? 'Куст под окном хочет пить! У нас есть! Солёное!'
          : undefined;

const riders = ({ flags, inv }: Game): string | undefined => {
  // A rider counts as found while it is carried and also after it has been set up, when the flag
  // speaks for it. For war that means either warSet or the item war.
  const has = (rider: string) => flags[`${rider}Set`] || inv.includes(rider);
  if (!flags.recordGot) return 'Куст дорос до окна! Залезем! Санта смотрит в другую сторону!';
  if (!has('war'))
    return flags.bettyWound
      ? 'На улице бокс! Бетти готова! Я буду кричать!'
      : 'Ниббет открыл бокс, а у нас есть Бетти! Ключ от великана, вдруг подойдёт?';
  if (!has('plague'))
    return flags.sick
      ? 'Я чихаю! Отведи меня к Воттлу! Я на него чихну по-дружески!'
      : 'У Воттла «Чума» только для больных! Я могу заболеть! Там, на улице, вкусные сосульки!';
  if (!has('hunger')) return 'В студии у доктора викторина! Приз с кухни! Там лошадка в каше!';
  if (!has('death')) return 'На штрафстоянке кто-то бледный на лошади! Спросим у Бромета, что у него убежало!';
  return undefined;
};

/**
 * Comes into play when riders finds nothing missing. With three placed it still asks for the rest;
 * at four it moves on to the record.
 */
const ritual = (g: Game): string =>
  placed(g) < 4
    ? 'Поставим лошадок у полосатого столба в мастерской! Их должно быть четыре!'
    : 'Пластинку на патефон! Лошадки хотят музыку!';

/**
 * Chooses the chapter before the hint. The robot interrupts everything else, the first act lasts
 * until poleSeen, and the finale is tested before santaDown and demonOut. Putting a later test
 * earlier would change which hint wins when several flags are set at once.
 */
export const plimbHint = (g: Game): string => {
  const { flags } = g;
  if (robotHere(g)) return 'В окне робот! У него в затылке ключ! Давай поможем ему отдохнуть!';
  if (!flags.poleSeen) return actOne(g);
  if (finale(g)) return finaleHint(g);
  if (flags.santaDown) return 'Прочитай, что написано на ящике! Там сидит Санта! Ему, наверное, тесно!';
  if (flags.demonOut) return spirits(g);
  // The three are tried in turn, and undefined passes the question on. ritual returns a string in
  // both cases, so the chain cannot end empty.
  return workshop(g) ?? riders(g) ?? ritual(g);
};

/** The chief says the same in the manner of a list of wishes, and shorter. */
const orders: readonly (readonly [when: (g: Game) => unknown, hint: string])[] = [
  [robotHere, 'У вас в окне лицо. У лица затылок, в затылке ключ. Достаньте, мне уже звонят с пятого этажа.'],
  [
    ({ flags }) => !flags.parcelGot,
    'Посылка на полу шевелится? Поднимите. Улики не любят, когда через них переступают.',
  ],
  [({ flags }) => !flags.labelRead, 'Бирка в инее? Иней боится тепла. Тепло у вас одно, с рёбрами, у двери.'],
  [({ flags }) => !flags.poleSeen, 'Адрес есть, машина есть. Бензин потом спишем на оленей.'],
  [finale, 'Санта в мастерской? Пусть починит самолётик. А вы почините Санту. Тем, что под рукой, на пружине.'],
  [({ flags }) => flags.santaDown, 'Он в ящике? Так прочтите ящик. И поговорите с человеком, что вы как чужие.'],
  [
    ({ flags }) => flags.demonOut && !flags.lettersRead,
    'Санта на крыше, комната пустая, писем гора. Кто-то же должен их прочесть.',
  ],
  [
    ({ flags }) => flags.demonOut && !flags.giftNibbet,
    'У одного мальчика мама в норе. Лабиринт, телевизор, бантик. Остальное придумаете.',
  ],
  [
    ({ flags }) => flags.demonOut && !flags.giftRoach,
    'Сержант просит зиму. Круглый дух в курсе. Цвет зимы в рапорте не указывайте.',
  ],
  [({ flags }) => flags.demonOut, 'Список желаний у вас. Машина у них. Разошлите, пока не началось.'],
  [
    ({ flags }) => !flags.topiary,
    'К Санте через дверь не пускают? Есть окно. Под окном куст. В мастерской кто-то плачет. Сложите.',
  ],
  [({ flags }) => !flags.recordGot, 'Вы в комнате Санты были? Там на камине пластинка. Инструкция на обороте.'],
  [({ flags }) => !flags.warGot, '«Война» у Ниббета, на ринге. Выставьте кого-нибудь с кулаками и без зарплаты.'],
  [
    ({ flags }) => !flags.plagueGot,
    '«Чума» у Воттла, отпускают больным. У вас кролик, который всё облизывает. Думайте.',
  ],
  [
    ({ flags }) => !flags.quizWon,
    '«Голод» на телевидении. Угадывать не надо. Надо, чтобы ведущему больше некого было похвалить.',
  ],
  [
    ({ flags }) => !flags.raceWon,
    '«Смерть» у Бромета в тумбочке. Помогите ему с куклами, он отдаст. Сам просил забрать.',
  ],
];
/**
 * The first entry whose condition holds gives the answer, so the order of the table is the order
 * of priority. In a new game without flags several conditions hold, but the parcel comes before
 * the label and the pole. The bare demonOut entry catches what its narrower neighbours let
 * through, so the entries below it are reached only while that flag is unset. When none matches,
 * the fallback about the four riders is used.
 */
export const chiefHint = (g: Game): string =>
  orders.find(([when]) => when(g))?.[1] ?? 'Четыре всадника, один столб, одна пластинка. Если что, я вас отговаривал.';
