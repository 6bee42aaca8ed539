/*
 * Works out how townspeople and companions look and what they are called, and holds their small
 * talk. npcSpec is the centre: it takes a hand-made entry from specs if there is one, and
 * otherwise derives a look from the letters of the id. The entries come from traveller, which
 * translates a person of the shared Lumeway kit, or from local, which reads a short text. specs is
 * filled at load, so the lookup tables those two use must stand above it. Some greetings hold a
 * masculine and a feminine form in braces, stored as raw text.
 */
import { type Hair, type PersonId, people as travellers } from '../../kit/lumeway/people.ts';
import { COMPANIONS } from './companions.ts';
import type { RaceId } from './paths.ts';

/** How a townsperson is put together. */
export interface NpcSpec {
  type: 'person';
  name: string;
  race: RaceId;
  sex: 'f' | 'm';
  /** Which hair, which face, which ears and tail. */
  hair: number;
  face: number;
  /**
   * Numbers from 0 to 2 for both ears and tail in what local and npcSpec produce; travellers have
   * 1 for each. They are filled in for humans too, so `race` has to be asked before drawing them.
   */
  ears: number;
  tail: number;
  hairColour: string;
  skin: string;
  coat: string;
  /**
   * Names of worn things. Race and size words are already taken out.
   */
  extras: readonly string[];
  scale: number;
}

/**
 * Folds the kit's hair styles into the eight numbers 0 to 7. Several styles share a number, so the
 * way back is not possible. As the type demands every Hair, a new style in the kit breaks the
 * build here until it gets a number.
 */
const hairs: Readonly<Record<Hair, number>> = {
  crop: 0,
  bald: 0,
  bob: 1,
  sweep: 1,
  long: 2,
  wave: 2,
  tails: 3,
  tail: 4,
  braid: 4,
  bun: 5,
  spiky: 6,
  curls: 7,
  mop: 7,
  puff: 7,
};
/**
 * Only what is listed here gets through; other worn things are dropped without a word. Several may
 * end as the same thing, as glasses, monocle and goggles do.
 */
const worn: Readonly<Record<string, string>> = {
  cap: 'cap_guard',
  helmet: 'helmet_work',
  glasses: 'glasses',
  monocle: 'glasses',
  goggles: 'glasses',
  stethoscope: 'cap_nurse',
  toque: 'cap_nurse',
  armour: 'helmet_work',
};

/** Whoever also rides the Express looks here as he does there. */
function traveller(id: PersonId, face: number): NpcSpec {
  const { name, look } = travellers[id];
  // Keyed by the kit's builds. A traveller without a build gets scale 1.
  const scales = { child: 0.74, slim: 0.98, broad: 1.07 };
  // The empty array makes flatMap leave out things that have no counterpart. The Set removes
  // doubles: a toque and a stethoscope together give one cap_nurse, not two.
  const extras = [...new Set(look.wears.flatMap((thing) => worn[thing] ?? []))];
  // In the kit ears are something worn; here they decide the race. 'ears' has no entry in the
  // table above, so it does not turn up among the extras as well.
  const isKitsel = look.wears.includes('ears');
  return {
    type: 'person',
    name,
    sex: look.sex,
    race: isKitsel ? 'kitsel' : 'human',
    face,
    ears: 1,
    tail: 1,
    hair: hairs[look.hair],
    hairColour: look.hair === 'bald' ? look.skin : look.hairColour,
    skin: look.skin,
    coat: look.coat,
    extras,
    scale: look.build ? scales[look.build] : 1,
  };
}

/** Sex, hair and face; colours of hair, skin and coat; what else is worn, and `kitsel`. */
function local(name: string, [sex, hair, face]: ['f' | 'm', number, number], colours: string, more = ''): NpcSpec {
  // The text has the colours without the hash sign, in the order hair, skin, coat. Swapped ones
  // would go unnoticed, as all three are plain strings.
  const [hairColour = '', skin = '', coat = ''] = colours.split(' ').map((colour) => `#${colour}`);
  // Splitting an empty text gives one empty word, and the filter removes it. Without that,
  // everybody with nothing extra would wear an item with an empty name.
  const words = more.split(' ').filter(Boolean);
  // The first word that starts with x is the size, so 'x1.05' becomes 1.05. No worn thing may have
  // a name starting with x, or it would be read as a number and give NaN.
  const size = words.find((word) => word.startsWith('x'));
  // Ears and tail are not given but follow from face and hair: hair 5 and face 4 make ears 1 and
  // tail 2. Changing a hairstyle can therefore change the tail. 'kitsel x0.96' ends as race
  // kitsel, scale 0.96 and no extras.
  return {
    type: 'person',
    name,
    sex,
    hair,
    face,
    hairColour,
    skin,
    coat,
    ears: face % 3,
    tail: hair % 3,
    race: words.includes('kitsel') ? 'kitsel' : 'human',
    extras: words.filter((word) => word !== 'kitsel' && word !== size),
    scale: size ? Number(size.slice(1)) : 1,
  };
}

/**
 * The key is the id used in the rest of the game, and hellos uses the same ones. For travellers,
 * the second argument is the face, which the kit's look does not provide.
 */
const specs: Readonly<Record<string, NpcSpec>> = {
  // The platform
  tasya: local('Тася', ['f', 7, 1], 'd87838 ffe0c8 5ab8a0'),
  vessmark: traveller('vessmark', 3),
  kestrin: traveller('kestrin', 1),
  galdo: traveller('galdo', 4),
  orlec: traveller('orlec', 5),
  ludvig: traveller('ludvig', 6),
  basko: traveller('basko', 4),
  nerinna: traveller('nerinna', 2),
  emmerly: traveller('emmerly', 0),
  mulya: local('Муля', ['f', 5, 4], 'a8a8b8 f4c8a4 b86848', 'glasses x1.05'),
  // The store
  ryska: local('Рыська', ['f', 3, 1], 'f0a048 ffe0c8 3a78c8', 'kitsel x0.96'),
  klasha: local('Клаша', ['f', 5, 0], '4a3028 e8b890 d8b050'),
  gosha: local('Гоша', ['m', 7, 4], 'b06838 f4c8a4 4a8a58', 'helmet_work x1.06'),
  fennick: traveller('fennick', 2),
  pavrin: traveller('pavrin', 5),
  tibbet: traveller('tibbet', 1),
  venya: local('дядя Веня', ['m', 0, 5], 'c8c8d0 d89c70 6a5a8a', 'cap_guard x1.04'),
  baton: local('Батон', ['m', 6, 4], 'e8c070 ffe0c8 e8e0d0', 'kitsel x1.08'),
  // The control room
  velia: traveller('velia', 2),
  dina: local('Дина', ['f', 1, 0], '28284a f4c8a4 e8ecf4', 'glasses'),
  rufina: traveller('rufina', 3),
  lutessa: traveller('lutessa', 1),
  bladelin: traveller('bladelin', 2),
  senya: local('Сеня', ['m', 7, 6], '8a5a38 ffe0c8 5a88c8', 'x0.94'),
  iskra: local('Искра', ['f', 4, 3], 'e84a5a a86c48 f0c040', 'kitsel'),
  kesha: local('Кеша', ['m', 1, 5], '3a6a5a f4c8a4 8a98b0', 'glasses'),
  // Left luggage
  zelna: traveller('zelna', 0),
  nyusha: local('баба Нюша', ['f', 5, 6], 'e8e8f0 f4d0b8 a05878', 'glasses x0.92'),
  mirabo: traveller('mirabo', 5),
  dorrin: traveller('dorrin', 3),
  silvette: traveller('silvette', 2),
  ondrell: traveller('ondrell', 7),
  maelor: traveller('maelor', 5),
  trainer_far: local('Искра-старшая', ['f', 5, 2], 'e84a5a a86c48 8a5ac8', 'kitsel glasses'),
  // Behind it
  lyonya: local('Лёня', ['m', 7, 6], '6a5040 f0d0b8 3a5a78', 'cap_guard'),
  thevessmark: traveller('thevessmark', 7),
  ysmene: traveller('ysmene', 2),
  brosk: traveller('brosk', 4),
};

/**
 * Tells people with a known look from everything else. npcSpec is no test for this, since it
 * answers for any id.
 */
export const isPerson = (id: string): boolean => id in specs || id in COMPANIONS;

/** What a townsperson or a companion is made of. */
export function npcSpec(id: string): NpcSpec {
  const known = specs[id];
  // A hand-made entry wins over a companion of the same id. It is the shared object itself, so
  // callers must not change it, while the derived ones below are new with each call.
  if (known) return known;
  // An id that nobody knows still gets a figure: a human woman named by the id itself. So the
  // function does not fail on a misspelt id; the id simply shows up as a name.
  const { name, race, sex } = COMPANIONS[id] ?? { name: id, race: 'human' as const, sex: 'f' as const };
  // Turns the id into a number, so the same id has the same look each time and nothing needs to be
  // saved. For 'ab' it goes 3 * 7 + 97 = 118, then 118 * 7 + 98 = 924. Changing the 3 or the 7
  // would give new looks to everybody without an entry of their own.
  const sum = [...id].reduce((total, letter) => total * 7 + letter.charCodeAt(0), 3);
  // Dividing by a different salt keeps the colours from moving in step. With 924, hair takes 308 %
  // 5 = 3, skin 184 % 3 = 1 and coat 132 % 4 = 0. The list must not be empty, or the result is
  // undefined in spite of the type.
  const pick = <T>(list: readonly T[], salt: number): T => list[Math.floor(sum / salt) % list.length]!;
  return {
    type: 'person',
    name,
    race,
    sex,
    hair: sum % 8,
    face: Math.floor(sum / 8) % 8,
    ears: sum % 3,
    tail: sum % 3,
    hairColour: pick(['#6a4028', '#e8b050', '#d84a6a', '#5a78d8', '#2a2026'], 3),
    skin: pick(['#ffe4d0', '#f4c8a4', '#d89c70'], 5),
    coat: pick(['#e0584a', '#3a6ac8', '#2a9a7a', '#7a4ab8'], 7),
    extras: [],
    scale: 1,
  };
}
/** What a townsperson's entry in a zone says of his looks. */
export interface PersonLook {
  type: 'person';
  id: string;
  /**
   * The colour of the hair, not the number of the style that NpcSpec keeps under the same name.
   */
  hair: string;
}
export const personLook = (id: string): PersonLook => ({ type: 'person', id, hair: npcSpec(id).hairColour });
/**
 * The table of names below is asked first, so 'echo' gives 'ЭХО-2' and not its bare id. It is
 * declared after this function, which works because it is read only on a call; a call while this
 * module is still loading would throw.
 */
export const npcName = (id: string): string => names[id] ?? npcSpec(id).name;

/** Whoever is no person. */
const names: Readonly<Record<string, string>> = { shnurok: 'Шнурок', echo: 'ЭХО-2', little: 'Маленький' };

/** What people say when there is nothing else to say. */
export const hellos: Readonly<Record<string, readonly string[]>> = {
  tasya: [
    'привет-привет :) верхняя полка не скрипит? это она стесняется',
    'если замёрзнешь, у меня плед. он на двоих',
    'ты сегодня {какой-то светлый|какая-то светлая}. или это лампа?',
  ],
  vessmark: [
    'добрый вечер. станция зовётся не в честь меня. да, каждый раз спрашивают',
    'двадцать минут стоянки. идёт одиннадцатый год',
  ],
  kestrin: ['машу поездам. иногда людям. вот, машу', 'красный значит стой, а зелёный значит «рада тебя видеть»'],
  galdo: [
    'суп есть. суп всегда есть',
    'на доске у двери ребята ищут компанию. берите, они голодные до боёв',
    'добавки?',
  ],
  orlec: ['тсс. слушаю рельс. говорит, завтра будет поезд. он так каждый день говорит'],
  ludvig: ['я не сплю, я моргаю медленно', 'если увидите мою станцию, передайте привет'],
  basko: ['обниму? это не приём, это просто', 'заслон начинается с ног. потом пирожок. потом опять ноги'],
  nerinna: ['слышите «ля»? значит, напряжение в норме', 'молния это очень быстрая нота'],
  emmerly: ['я в отпуске. покажите язык', 'шить просто: туда, обратно, и человек целый'],
  mulya: ['чиню всё, кроме отношений. хотя покажи', 'ботиночки просят каши. у меня есть и каша, и нитки'],
  ryska: ['я не линяю, это праздник', 'если найдёшь рыжий волос в булке, это на счастье'],
  klasha: ['хорошая погода весит меньше. проверяла', 'вы похудели на сомнения, поздравляю'],
  gosha: ['склад большой, а чай всё равно остывает', 'если что упало, это не мы, это оно само решило'],
  fennick: ['говори тише, я слышу, как ты думаешь', 'в третьем ряду кто-то шепчет «апчхи». будь здоров, говорю'],
  pavrin: ['писем нет. но вам бы написали, я уверен', 'бегу, бегу. вы не видели вчерашний день?'],
  tibbet: ['море где-то внизу. или сбоку. я найду', 'это не дырка, это дверь для терпеливых'],
  venya: ['всех учу. заслон, искра, нитка, мне без разницы, лишь бы кушали вовремя'],
  baton: ['товар свежий! вчера упал с полки, сегодня уже ваш', 'за хвост не платите, хвост не продаётся'],
  velia: ['мы на месте. это редкость', 'вон та звезда подмигнула. или у меня ресница'],
  dina: ['поездов шесть, из них настоящих два', 'Гоша писал? нет? а, ну я просто так'],
  rufina: ['ничего не горит. держусь', 'чайник {выключил|выключила}? молодец'],
  lutessa: ['концерт в семь. в каких именно семь, пока не решили', 'ля есть, жизнь есть'],
  bladelin: ['у вас воротник. вот. теперь идеально', 'запятая перед «что», пожалуйста. вы её не произнесли'],
  senya: ['я уже не стажёр! я стажёр с фонариком', 'ключ на сорок два я храню. мало ли'],
  iskra: ['учу всему сразу. сядь, а то стоя не войдёт', 'хвостом розетку не трогай. проверено'],
  kesha: [
    'ремонт, продажа, «ой, а так и было?»',
    'дам скидку, если ты сегодня кому-нибудь {помог. помог|помогла. помогла}? ну вот',
  ],
  zelna: ['зонт Анжела спрашивала про вас', 'пирог на полке «невостребованное». востребуйте'],
  nyusha: ['шарфик {надел|надела}? не вижу', 'сорок лет жду, не устала. когда ждёшь с вязанием, быстрее'],
  mirabo: ['выберите карту. нет, правда выберите, я сам не знаю, что будет', 'кролик передаёт привет. через секретаря'],
  dorrin: ['стой, кто ид... привычка. проходи', 'сорок один тоже хорошее число, я смотрел'],
  silvette: ['ваш ход. не в шахматах, вообще', 'он проснётся и увидит мат в два. я подожду'],
  ondrell: ['это был лебедь. теперь это лужа. но какая!', 'лёд честный материал, он не притворяется вечным'],
  trainer_far: ['младшая учит быстро, я учу надолго. присядь', 'хвост в сторону, спину ровно, теперь бей'],
  maelor: ['фикус просил не сквозить', 'посадил вчера то, что взошло в среду'],
  lyonya: ['тсс. он слушает', 'я спал по четыре часа три года. сейчас посплю пять. разбудите, если вылупится'],
  thevessmark: ['При жизни я бы вас оформил. А так просто здравствуйте.', 'Мой портрет висит криво. Бладелин знает.'],
  ysmene: [
    'он обещал весточку. звезда моргнула дважды. я поняла так: «поешь»',
    'смотрите в трубу, только не дышите на неё, там галактика',
  ],
  brosk: ['на дне тоже тихо, но тут суше', 'якорь даю подержать. не роняйте, он обидчивый'],
  little: ['тук', 'тук-тук (это «привет»)', '(показывает рисунок: домик, солнце, и рядом вы)'],
  shnurok: ['гав', 'гав-гав (это значит «ты {хороший|хорошая}»)', '(кладёт вам на ногу мяч. мяча нет, но он кладёт)'],
};
