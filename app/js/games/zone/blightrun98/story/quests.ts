import type { Text } from '../rules/records.ts';

/** A person, or a point of a level. */
export type Target = { actor: string; level: string } | { level: string; x: number; z: number };

export interface Stage {
  text: Text;
  target: Target;
  alt?: Target;
}

export interface Quest {
  title: Text;
  main: boolean;
  stages: readonly Stage[];
  /** What is told of both ways in which it may end: by people, and by the radio, which has it wrong. */
  ends?: readonly [End, End];
}
export interface End {
  rumour: Text;
  news: Text;
}

const here = 'stoneweir';
const dump = 'garbage';
const who = (actor: string, level = here): Target => ({ actor, level });
const at = (x: number, z: number, level = here): Target => ({ level, x, z });

export const QUESTS: Readonly<Record<string, Quest>> = {
  // ── The way to window 4 ──
  q_window: {
    title: ['Явиться лично', 'Appear in Person'],
    main: true,
    stages: [{ text: ['Найти в деревне торговца Бартерова: он знает дорогу к окну 4.', 'Find the trader Barterov in the village: he knows the way to window 4.'], target: who('barterov') }], // biome-ignore format: a stage
  },
  q_quillan: {
    title: ['Курьер с автобазы', 'The Courier at the Depot'],
    main: true,
    stages: [
      { text: ['Квиллана держат на автобазе. У ворот ждёт команда Шпалы. С привратником можно и поговорить, а у гаража есть крыша.', 'Quillan is held at the depot. Sleeper’s team waits outside. One may also talk to the doorman, and the garage has a roof.'], target: who('shpala'), alt: who('sluice') }, // biome-ignore format: a stage
      { text: ['Добраться до Квиллана в гараже автобазы и освободить его.', 'Reach Quillan in the garage of the depot and set him free.'], target: who('quillan') }, // biome-ignore format: a stage
    ],
  },
  q_flash: {
    title: ['Вспышка', 'The Flash Lamp'],
    main: true,
    stages: [{ text: ['Отнести вспышку Квиллана Бартерову. Батарейки не вставлять.', 'Take Quillan’s flash lamp to Barterov. Do not put batteries in.'], target: who('barterov') }], // biome-ignore format: a stage
  },
  q_garbage: {
    title: ['На тот берег', 'To the Other Bank'],
    main: true,
    stages: [{ text: ['За рекой дорога на Свалку. На мосту Боркалин. Есть ещё камни у запруды, плотина у мельницы и темнота.', 'Beyond the river a road leads to the Dump. Borkalin holds the bridge. There are also stones at the weir, the dam by the mill, and darkness.'], target: at(0, 212), alt: who('borkalin') }], // biome-ignore format: a stage
  },
  q_marrik: {
    title: ['Человек с печатью', 'The Man with the Stamp'],
    main: true,
    stages: [
      { text: ['Найти на Свалке Маррика. Он ведёт реестр и ставит печати.', 'Find Marrik on the Dump. He keeps the register and stamps receipts.'], target: who('marrik', dump) }, // biome-ignore format: a stage
      { text: ['Маррику нужна сумка почтальона из старой почты. Или 1500 рублей, он не гордый.', 'Marrik wants the postman’s bag from the old post office. Or 1500 roubles; he is not proud.'], target: at(150, -58, dump), alt: who('marrik', dump) }, // biome-ignore format: a stage
      { text: ['Сумка у вас. Отнести её Маррику.', 'You have the bag. Take it to Marrik.'], target: who('marrik', dump) }, // biome-ignore format: a stage
    ],
  },
  q_plough: {
    title: ['Плужный Знак', 'Ploughmark'],
    main: true,
    stages: [{ text: ['С печатью пропустят. Северные ворота Свалки, дальше только поле.', 'With the stamp they will let you through: the north gate of the Dump, and after it just a field.'], target: at(0, 212, dump) }], // biome-ignore format: a stage
  },

  // ── Errands ──
  q_kettle: {
    title: ['Чайник', 'The Kettle'],
    main: false,
    stages: [
      { text: ['Чайник Бартерова остался в доме за лугом, где гудит. Болт бросают вперёд, идут после ответа.', 'Barterov’s kettle is in the house beyond the humming meadow. Throw a bolt ahead and walk after its answer.'], target: at(-152, -128) }, // biome-ignore format: a stage
      { text: ['Вернуть чайник Бартерову. Правда, Тётя Рая тоже давно без чайника.', 'Return the kettle to Barterov. Then again, Aunt Raya has long been without one.'], target: who('barterov'), alt: who('raya') }, // biome-ignore format: a stage
    ],
    ends: [
      { rumour: ['Бартеров опять с чайником. Цены те же, но теперь со свистом.', 'Barterov has his kettle back. Same prices, but now they whistle.'], news: ['В Камнеброде обезврежен чайник. Жертв нет, заварка одна.', 'A kettle has been defused in Stoneweir. No victims, one brew.'] }, // biome-ignore format: an end
      { rumour: ['У Раи теперь чай. Бартеров приходит к ней со своей кружкой и молчит.', 'Raya has tea now. Barterov comes with his own mug and says nothing.'], news: ['Торговца Бартерова обокрали на три литра кипятка.', 'The trader Barterov has been robbed of three litres of boiling water.'] }, // biome-ignore format: an end
    ],
  },
  q_button: {
    title: ['Пуговица', 'The Button'],
    main: false,
    stages: [{ text: ['В лощине, где тянет сквозняком, лежит «Пуговица». Детектор пищит, артефакт гудит: идти на гул. Продать Бартерову или отдать Кеше, у него куртка не закрывается.', 'In the draughty hollow lies a Button. The detector beeps, the artifact hums: follow the hum. Sell it to Barterov, or give it to Kesha, whose jacket does not close.'], target: at(-168, -56), alt: who('kesha') }], // biome-ignore format: a stage
    ends: [
      { rumour: ['Бартеров купил пуговицу. Носит в сейфе. Сейф застёгивается сам.', 'Barterov bought a button and keeps it in the safe. The safe does itself up.'], news: ['На чёрном рынке всплыла пуговица от штанов неизвестного.', 'A button off an unknown man’s trousers has surfaced on the black market.'] }, // biome-ignore format: an end
      { rumour: ['Кеша Полтора застегнулся. Теперь его зовут Кеша Целый, но он не откликается.', 'Kesha One-and-a-Half has buttoned up. They call him Kesha Whole now; he does not answer.'], news: ['Человек в Камнеброде закрылся. Переговоры ведутся.', 'A man in Stoneweir has closed. Negotiations are under way.'] }, // biome-ignore format: an end
    ],
  },
  q_mill: {
    title: ['Псы у мельницы', 'Dogs at the Mill'],
    main: false,
    stages: [{ text: ['Стая у плотины не пускает Мельника домой. Прогнать её или накормить. Если их больше, чем патронов, отходить лицом к ним и к воде.', 'The pack at the dam keeps the Miller from his home. Drive it off or feed it. If there are more of them than rounds, retreat facing them, towards the water.'], target: at(158, 22), alt: who('miller') }], // biome-ignore format: a stage
    ends: [
      { rumour: ['У мельницы тихо. Мельник говорит, слишком.', 'It is quiet at the mill. Too quiet, says the Miller.'], news: ['Мельницу захватили люди. Собаки обратились в прессу.', 'The mill has been seized by people. The dogs have gone to the press.'] }, // biome-ignore format: an end
      { rumour: ['Псы у мельницы теперь здороваются. Один носит газету, какую, не показывает.', 'The dogs at the mill say hello now. One of them brings a newspaper and will not show which.'], news: ['Неизвестный раздал собакам колбасу и ушёл в сторону выборов.', 'An unknown man gave sausage to the dogs and left in the direction of an election.'] }, // biome-ignore format: an end
    ],
  },
  q_strings: {
    title: ['Две струны', 'Two Strings'],
    main: false,
    stages: [
      { text: ['В автобусе № 14 у дороги осталась чья-то гитара. Мурашкину нужны её струны.', 'Somebody’s guitar was left in bus No. 14 by the road. Murashkin needs its strings.'], target: at(17, -158) }, // biome-ignore format: a stage
      { text: ['Отнести струны Мурашкину.', 'Take the strings to Murashkin.'], target: who('murashkin') }, // biome-ignore format: a stage
    ],
    ends: [
      { rumour: ['Мурашкин натянул струны и играет старые песни. Выяснилось, что они были грустные.', 'Murashkin has put the strings on and plays the old songs. It turns out that they were sad.'], news: ['В Камнеброде восстановлена связь на двух проводах.', 'A two-wire connection has been restored in Stoneweir.'] }, // biome-ignore format: an end
      { rumour: ['Мурашкин повесил струны над костром сушить бельё. Говорит, к четырём привык.', 'Murashkin has strung them over the fire for the washing. He is used to four, he says.'], news: ['Музыкант отказался от двух шестых своего дохода.', 'A musician has renounced two sixths of his income.'] }, // biome-ignore format: an end
    ],
  },
  q_lid: {
    title: ['Крышка', 'The Lid'],
    main: false,
    stages: [{ text: ['Новичок по прозвищу Дуршлаг носит крышку от кастрюли вместо бронежилета. Тётя Рая просит вернуть.', 'A newcomer called Colander wears a saucepan lid for armour. Aunt Raya wants it back.'], target: who('colander'), alt: who('raya') }], // biome-ignore format: a stage
    ends: [
      { rumour: ['Суп снова под крышкой. Дуршлаг ходит вокруг деревни и пригибается.', 'The soup has its lid again. Colander walks round the village, stooping.'], news: ['С солдата удачи снята крышка. Кипит.', 'A soldier of fortune has had his lid taken off. He is boiling.'] }, // biome-ignore format: an end
      { rumour: ['Дуршлагу подарили куртку, а крышку он вернул сам. С двумя вмятинами и благодарностью.', 'Somebody gave Colander a jacket, and he returned the lid himself, with two dents and his thanks.'], news: ['В зоне начали бесплатно раздавать одежду. Очередь с 1987 года.', 'Free clothes are handed out in the zone. The queue has been there since 1987.'] }, // biome-ignore format: an end
    ],
  },
  q_compass: {
    title: ['Человек в трубе', 'The Man in the Pipe'],
    main: false,
    stages: [{ text: ['В трубе под насыпью лежит раненый, Вадик Компас. Нужна аптечка.', 'A wounded man, Vadik Compass, lies in the pipe under the embankment. He needs a first-aid kit.'], target: who('compass') }], // biome-ignore format: a stage
    ends: [
      { rumour: ['Компас вернулся. Пришёл с севера, говорит, что с юга.', 'Compass is back. He came from the north and says it was the south.'], news: ['Из трубы извлечён человек. Вода пошла.', 'A man has been removed from a pipe. The water is running.'] }, // biome-ignore format: an end
      { rumour: ['Компас дошёл сам, на водке и обиде. Тебе привет передавал. Не хороший.', 'Compass made it alone, on vodka and resentment. He sends you his regards. Not the kind ones.'], news: ['Труба под насыпью просит больше не класть в неё людей.', 'The pipe under the embankment asks not to have people put in it.'] }, // biome-ignore format: an end
    ],
  },
  q_tea: {
    title: ['Бабушке от моста', 'For Grandmother at the Bridge'],
    main: false,
    stages: [{ text: ['Бабушка у моста мёрзнет. Термос чая продаётся у Раи. Солдаты советуют водку.', 'Grandmother at the bridge is cold. Raya sells tea in flasks. The soldiers recommend vodka.'], target: who('babushka') }], // biome-ignore format: a stage
    ends: [
      { rumour: ['Бабушка пьёт чай и показывает пальцем, куда не ходить. Записываем.', 'Grandmother drinks tea and points where not to go. We take notes.'], news: ['У моста заработал прибор на горячей воде.', 'An instrument running on hot water is now in service at the bridge.'] }, // biome-ignore format: an end
      { rumour: ['Бабушка выпила, спела и сказала «сходи». Один раз за одиннадцать лет. Никто не пошёл.', 'Grandmother drank, sang, and said “do go”. Once in eleven years. Nobody went.'], news: ['Прогноз бабушки впервые положительный. Население эвакуировано.', 'Grandmother’s forecast is positive for the first time. The population has been evacuated.'] }, // biome-ignore format: an end
    ],
  },
  q_letter: {
    title: ['Письмо рядового', 'A Private’s Letter'],
    main: false,
    stages: [{ text: ['Рядовой Пуговкин пишет маме. Клава в деревне принимает почту. Можно донести, можно прочитать.', 'Private Pugovkin writes to his mother. Klava in the village takes the post. One may deliver it; one may read it.'], target: who('klava'), alt: who('pugovkin') }], // biome-ignore format: a stage
    ends: [
      { rumour: ['Письмо Пуговкина ушло. Ответ пришёл раньше, мама его знает.', 'Pugovkin’s letter has gone. The answer arrived before it; his mum knows him.'], news: ['Армия установила связь с мамой.', 'The army has established contact with Mum.'] }, // biome-ignore format: an end
      { rumour: ['Кто-то читал чужие письма. Теперь вся зона знает, что Пуговкин ест за двоих и скучает за троих.', 'Somebody has been reading letters. The whole zone knows that Pugovkin eats for two and misses her for three.'], news: ['Рассекречен рацион одного поста. Остальные обиделись.', 'One post’s rations have been made public. The others are offended.'] }, // biome-ignore format: an end
    ],
  },
  q_boot: {
    title: ['Левый сапог', 'The Left Boot'],
    main: false,
    stages: [
      { text: ['Художник Ряскин потерял в болоте левый сапог. Сапог шлёт открытки. Болото за рекой, у насосной.', 'The painter Ryaskin lost his left boot in the bog. The boot sends postcards. The bog lies beyond the river, by the pump house.'], target: at(-168, 128) }, // biome-ignore format: a stage
      { text: ['Сапог у вас. Ряскин ждёт в деревне. Но сапогу там, кажется, было хорошо.', 'You have the boot. Ryaskin waits in the village. But it did seem happy there.'], target: who('artist'), alt: at(-168, 128) }, // biome-ignore format: a stage
    ],
    ends: [
      { rumour: ['Ряскин снова в двух сапогах. Левый по ночам стоит носом к болоту.', 'Ryaskin has both boots again. At night the left one stands facing the bog.'], news: ['Воссоединилась семья из двух человек сорок второго размера.', 'A family of two, size 42, has been reunited.'] }, // biome-ignore format: an end
      { rumour: ['Сапог остался на болоте. Прислал Ряскину приглашение на новоселье.', 'The boot has stayed in the bog. It sent Ryaskin an invitation to the housewarming.'], news: ['На болоте сдан дом с видом на пятку.', 'A house with a view of the heel has been completed in the bog.'] }, // biome-ignore format: an end
    ],
  },
  q_pelka: {
    title: ['Сигнал бедствия', 'A Call for Help'],
    main: false,
    stages: [{ text: ['Радист Пелька зовёт на помощь из будки у мачты. С выражением.', 'The radio operator Pelka calls for help from his cabin by the mast. With feeling.'], target: who('pelka', dump) }], // biome-ignore format: a stage
    ends: [
      { rumour: ['Пельку выручили. Он требует повторить для записи.', 'Pelka was rescued. He wants it done again for the recording.'], news: ['Радист Пелька спас неизвестного от собак. Подробности у радиста Пельки.', 'The operator Pelka has saved an unknown man from dogs. Details from the operator Pelka.'] }, // biome-ignore format: an end
      { rumour: ['К Пельке никто не пришёл, и он дочитал собакам роман. Собаки ушли сами.', 'Nobody came to Pelka, so he read the dogs a novel. They left by themselves.'], news: ['Повторяем: помощь не требуется. Никому. Никогда. Конец связи.', 'We repeat: no help is required. By anybody. Ever. Over and out.'] }, // biome-ignore format: an end
    ],
  },
  q_valve: {
    title: ['Голос Свалки', 'The Voice of the Dump'],
    main: false,
    stages: [
      { text: ['Передатчику Пельки нужна лампа. Такая есть в вагонах на западе... на востоке... в общем, в вагонах.', 'Pelka’s transmitter needs a valve. There is one in the wagons to the west, or east; in any case in the wagons.'], target: at(-152, -82, dump) }, // biome-ignore format: a stage
      { text: ['Отдать лампу Пельке и решить, что он будет говорить: правду или новости.', 'Give Pelka the valve and decide what he will broadcast: the truth, or the news.'], target: who('pelka', dump) }, // biome-ignore format: a stage
    ],
    ends: [
      { rumour: ['Радио говорит правду. Слушать стало некому, все ушли проверять.', 'The radio tells the truth. There is nobody left to listen; all went to check.'], news: ['Говорит Свалка. Сегодня ничего не произошло. Подробности завтра.', 'This is the Dump. Nothing happened today. Details tomorrow.'] }, // biome-ignore format: an end
      { rumour: ['Пелька объявил, что на Свалке открыли море. Уже продают места в первом ряду.', 'Pelka has announced that the Dump has opened a sea. Front rows are on sale.'], news: ['На Свалке открыто море. Купаться по квитанциям.', 'A sea has been opened on the Dump. Bathing against receipt.'] }, // biome-ignore format: an end
    ],
  },
  q_lom: {
    title: ['Братья Лом', 'The Lom Brothers'],
    main: false,
    stages: [
      { text: ['У братьев один экскаватор и один ключ на двоих. Ключ упал в яму к козлам. Отдать старшему или младшему.', 'The brothers have one excavator and one key between them. The key fell into the goats’ pit. Give it to the elder or the younger.'], target: at(-122, 62, dump), alt: who('lom1', dump) }, // biome-ignore format: a stage
      { text: ['Ключ у вас. Старший хочет копать вглубь, младший вбок.', 'You have the key. The elder wants to dig down, the younger sideways.'], target: who('lom1', dump), alt: who('lom2', dump) }, // biome-ignore format: a stage
    ],
    ends: [
      { rumour: ['Старший Лом докопал до чьего-то потолка. Извинился, поставил люк.', 'Lom the Elder dug down to somebody’s ceiling. He apologised and fitted a hatch.'], news: ['На Свалке найдено дно. Под ним ремонт.', 'The bottom of the Dump has been found. It is being redecorated.'] }, // biome-ignore format: an end
      { rumour: ['Младший Лом копает вбок и уже здоровается с соседней областью.', 'Lom the Younger digs sideways and has begun greeting the next province.'], news: ['Граница области передвинута экскаватором. Область не возражает.', 'The provincial border has been moved by an excavator. The province does not mind.'] }, // biome-ignore format: an end
    ],
  },
  q_post: {
    title: ['Заказное', 'Registered Mail'],
    main: false,
    stages: [{ text: ['Устав из Стражи просит избавить почту от Почтальона. Тот ходит, только пока на него не смотрят. Можно победить его, а можно забрать сумку: без неё он свободен.', 'Ustav of the Vowkeep wants the post office rid of the Postman, who walks only while nobody looks. One may beat him, or take his bag: without it he is free.'], target: at(150, -58, dump), alt: who('ustav', dump) }], // biome-ignore format: a stage
    ends: [
      { rumour: ['Почтальона больше нет. Письма приходят всё равно, и это хуже.', 'The Postman is no more. Letters keep arriving, and that is worse.'], news: ['Почта работает без выходных и без почтальона.', 'The post now works without a break and without a postman.'] }, // biome-ignore format: an end
      { rumour: ['Почтальон без сумки сидит на крыльце и смотрит на небо. Впервые за двенадцать лет в отпуске.', 'Without his bag the Postman sits on the steps and looks at the sky: his first leave in twelve years.'], news: ['Сотрудник почты ушёл в отпуск. Найти бы того, кто подписал.', 'A postal worker has gone on leave. We should like to know who signed.'] }, // biome-ignore format: an end
    ],
  },
  q_note: {
    title: ['Записка', 'The Note'],
    main: false,
    stages: [{ text: ['У Вчерашнего Луга лежит записка «Не ходи», и почерк ваш. Послушаться и отдать её сторожу, или пройти луг насквозь.', 'By Yesterday’s Meadow lies a note, “Don’t go”, in your handwriting. Obey and give it to the watchman, or walk through the meadow.'], target: who('watchman', dump) }], // biome-ignore format: a stage
    ends: [
      { rumour: ['Кто-то послушался собственной записки. Сторож плакал.', 'Somebody obeyed his own note. The watchman wept.'], news: ['Зафиксирован случай здравого смысла. Источник ищут.', 'A case of common sense has been recorded. Its source is being sought.'] }, // biome-ignore format: an end
      { rumour: ['Один прошёл Вчерашний Луг насквозь. Говорит, завтра пойдёт снова, вчера уже ходил.', 'Somebody walked through Yesterday’s Meadow. He will go again tomorrow, he says; he already went yesterday.'], news: ['Вчера произойдёт следующее.', 'The following will happen yesterday.'] }, // biome-ignore format: an end
    ],
  },
};
