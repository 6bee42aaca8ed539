export interface Episode {
  name: { ru: string; en: string };
  /** What is told when it is won, page by page. */
  end: readonly { ru: string; en: string }[];
}

export const EPISODES: readonly Episode[] = [
  {
    name: { ru: 'Побег из Кронварта', en: 'Escape from Kronwarth' },
    end: [
      {
        ru: 'Комендант Брунвальд лежит под собственным портретом, и впервые они похожи.\n\nУ ворот вы находите его журнал. Последняя запись: «Пленный из седьмой камеры спокоен. Даже слишком».',
        en: 'Commandant Brunwald lies under his own portrait, and for once they look alike.\n\nAt the gate you find his log. The last entry: "The prisoner in cell seven is calm. Too calm."',
      },
      {
        ru: 'В журнале есть и другое: подводы с ящиками уходят под холм, а обратно идут солдаты, которые не едят и не спят.\n\nВорота открыты. Вы смотрите на дорогу домой, потом на холм.\n\nДорога подождёт.',
        en: 'There is something else in the log: carts full of crates go under the hill, and soldiers come back who neither eat nor sleep.\n\nThe gate is open. You look at the road home, then at the hill.\n\nThe road can wait.',
      },
    ],
  },
  {
    name: { ru: 'Кровь ворона', en: 'Blood of the Raven' },
    end: [
      {
        ru: 'Доктор Воршак бросил последнюю склянку и промахнулся. Это была та самая, с противоядием.\n\nВ чанах остывает зелёное варево. Вы открываете все вентили сразу.',
        en: 'Doctor Vorschak threw his last flask and missed. It was the one with the antidote.\n\nGreen brew is cooling in the vats. You open every valve at once.',
      },
      {
        ru: 'На столе доктора письмо с золотой печатью: «Мне нужна тысяча к весне. Тираннор».\n\nВесна близко. Вы кладёте письмо в карман: адрес на нём написан разборчиво.',
        en: 'On his desk lies a letter with a golden seal: "I need a thousand by spring. Tyrannor."\n\nSpring is near. You pocket the letter: the address is easy to read.',
      },
    ],
  },
  {
    name: { ru: 'Падение тирана', en: 'Fall of the Tyrant' },
    end: [
      {
        ru: 'Сначала развалилась машина, потом легенда.\n\nКорона прокатилась через весь зал и остановилась у ваших ног. Она оказалась из жести.',
        en: 'First the machine fell apart, then the legend.\n\nThe crown rolled across the whole hall and stopped at your feet. It turned out to be tin.',
      },
      {
        ru: 'Во дворце гасят свет, и слуги впервые уходят через парадную дверь.\n\nИстория на этом могла бы кончиться. Но она началась раньше, глубоко под замком, и о начале тоже стоит рассказать.',
        en: 'The lights go out in the palace, and for the first time the servants leave by the front door.\n\nThe story could end here. But it began earlier, deep under the castle, and the beginning is worth telling too.',
      },
    ],
  },
  {
    name: { ru: 'Тёмные печи', en: 'The Dark Furnaces' },
    end: [
      {
        ru: 'Алхимик Хальдрик всю жизнь искал огонь, который не гаснет. Он горел минуты полторы.\n\nПечи остывают. Без его порошка ни один вороний мундир не выдержит и первой пули.',
        en: 'All his life the alchemist Haldrik looked for a fire that never goes out. It burned for a minute and a half.\n\nThe furnaces cool. Without his powder no raven uniform will stop even the first bullet.',
      },
      {
        ru: 'В золе лежат накладные. Порошок вывозили рекой, и на каждом листе одна и та же подпись с завитком: «Г.»\n\nПочерк красивый. Вы запоминаете завиток.',
        en: 'There are waybills in the ashes. The powder went out by river, and every sheet bears the same signature with a flourish: "G."\n\nA beautiful hand. You remember the flourish.',
      },
    ],
  },
  {
    name: { ru: 'След интендантши', en: "The Quartermistress's Trail" },
    end: [
      {
        ru: 'Гризла вела учёт всему: сапогам, ракетам, предателям. Себя она внесла в последнюю графу сама, красивым почерком.\n\nСклады горят до утра, и река несёт пустые ящики к морю.',
        en: 'Grisla kept accounts of everything: boots, rockets, traitors. She entered herself in the last column, in a beautiful hand.\n\nThe warehouses burn till morning, and the river carries empty crates to the sea.',
      },
      {
        ru: 'Остался один адрес, куда ещё шли обозы: крепость на вершине, выше облаков.\n\nГенерал Морграт не сдал её ни разу. Правда, раньше его об этом и не просили.',
        en: 'One address remains to which the carts still went: a keep on the summit, above the clouds.\n\nGeneral Morgrath has never surrendered it. To be fair, nobody has asked him before.',
      },
    ],
  },
  {
    name: { ru: 'Последний бастион', en: 'The Last Keep' },
    end: [
      {
        ru: 'Над вершиной тихо. Ворон на флаге больше не хлопает крыльями: ветер стих, а верёвку вы перерезали.\n\nВнизу видны все пять дорог, по которым вы сюда пришли.',
        en: 'The summit is quiet. The raven on the flag no longer beats its wings: the wind has dropped, and you have cut the rope.\n\nBelow you can see all five roads that led you here.',
      },
      {
        ru: 'Домой Браннок вернулся в среду. Соседка спросила, где он пропадал.\n\n«Чинил замок», — ответил он и, подумав, добавил: «Починил».\n\nСпасибо за игру!',
        en: 'Brannoc came home on a Wednesday. His neighbor asked where he had been.\n\n"Seeing to a castle," he said, and after some thought: "It is seen to."\n\nThank you for playing!',
      },
    ],
  },
];

/** Texts of the four skills; the key names the face beside it. */
export const SKILLS = ['skill0', 'skill1', 'skill2', 'skill3'] as const;
