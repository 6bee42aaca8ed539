/*
 * Holds what the five computer-made voices of a match write in chat, in Russian and in English. A
 * line is found in two steps, first by the speaker's manner and then by the occasion, which gives
 * a list of pairs to choose from. The types require every manner to cover every occasion, so a
 * lookup with valid keys always finds a list. Parting words stand apart, shared by all speakers,
 * and the total is worked out from the tables once, when the module loads. There is no choosing,
 * timing or sending here, just data.
 */
import type { TextPair } from '#shell/texts.ts';

/**
 * A closed list of fourteen moments, and CHAT needs an entry for each under each manner. Adding
 * one here therefore stops the compile until five new lists are written. Two of the names are
 * easily mixed up: the lines under reply are comebacks in a quarrel, such as 'i never said a
 * word', while those under answer take up a request, such as 'got it. stay there'. Likewise death
 * and hooked are about the speaker, and friendDies is about a teammate. The end of a match has no
 * occasion of its own; see farewells.
 */
export type Occasion =
  | 'start'
  | 'kill'
  | 'death'
  | 'friendDies'
  | 'towerLost'
  | 'towerWon'
  | 'push'
  | 'boss'
  | 'idle'
  | 'reply'
  | 'answer'
  | 'hooked'
  | 'behind'
  | 'ahead';
/**
 * These are the outer keys of CHAT. A new manner must be added here, in the manners list below and
 * as a full block of fourteen occasions in CHAT. The compiler insists on the block but not on the
 * list. The order of the names in this union means nothing to the code.
 */
export type Manner = 'captain' | 'braggart' | 'child' | 'swapper' | 'rhymer';
/**
 * The same five names as values, because a type cannot be walked or indexed at run time. The
 * annotation rejects a name that is not a Manner but does not notice one left out: drop 'rhymer'
 * and this still compiles, though CHAT keeps her lines and lineCount goes on counting them.
 * Positions run from 0 for captain to 4 for rhymer, so reordering matters to any code that picks
 * by index. The readonly mark is checked by the compiler and does not freeze the array.
 */
export const manners: readonly Manner[] = ['captain', 'braggart', 'child', 'swapper', 'rhymer'];

/**
 * Each pair is Russian first and English second, as in ['лежать', 'stay down'], and swapping the
 * two would still compile. The type also accepts an empty list, so keep at least one line in each,
 * or a random pick would come back undefined. Several occasions, such as boss, hooked, behind and
 * ahead, have exactly one line per manner, so code that avoids repeating the last line must cope
 * with a list of one. English lines are written without apostrophes (im, dont, its) in all five
 * voices; new ones should match.
 */
type Lines = readonly TextPair[];

/** The five of one yard, and what they shout at each other out of five windows. */
export const CHAT: Readonly<Record<Manner, Readonly<Record<Occasion, Lines>>>> = {
  // The eldest. Short orders, loud; when it goes wrong, louder.
  captain: {
    start: [
      [
        'так слушай сюда все. я мид. кто не согласен, выйди встань',
        'right listen up. im mid. anyone disagrees, stand up',
      ],
      ['НЕ КОРМИТЬ. один раз повторяю', 'DO NOT FEED. im only saying it once'],
    ],
    kill: [
      ['УЧИСЬ', 'LEARN'],
      ['во как надо. а вы?', 'thats how. and you lot?'],
      ['лежать', 'stay down'],
    ],
    death: [
      ['ГДЕ ВСЕ??', 'WHERE IS EVERYBODY??'],
      [
        'я один против троих, а вы в лесу грибы ищете???',
        'im one against three and youre in the woods picking MUSHROOMS???',
      ],
      ['ладно. моя ошибка. НЕ ПРИВЫКАЙТЕ', 'ok. my fault. DONT GET USED TO IT'],
    ],
    friendDies: [
      ['КУДА ты пошёл. ну КУДА', 'WHERE were you going. just WHERE'],
      ['стой у башни! я кому сказал! всё, лёг', 'stay at the tower i said! aaand hes down'],
      ['ёлки ж палки', 'for crying out loud'],
    ],
    towerLost: [
      ['кто базу держал. руку поднял. РУКУ ПОДНЯЛ', 'who was holding base. hands up. HANDS UP'],
      ['всё, собрались, тряпки!', 'pull yourselves together you dishcloths!'],
    ],
    towerWon: [
      ['МОЛОДЦЫ! вот сейчас прям молодцы!', 'GOOD! that was proper good!'],
      ['дальше дальше дальше не стоим', 'on on on dont stand there'],
    ],
    push: [
      ['все мид. ВСЕ. это и тебя касается', 'all mid. ALL. that means you as well'],
      ['за мной и не отставать', 'after me and keep up'],
      ['ломаем! потом домой, потом орём!', 'we break it! then home, then we shout!'],
    ],
    boss: [
      ['на Гротака впятером. я первый, мне по башке не впервой', 'grothak, all five. im first, my heads used to it'],
    ],
    idle: [
      ['кто на реке стоит, крикни', 'whoevers at the river shout'],
      ['карту смотрим, не в окно', 'eyes on the map not out the window'],
      ['проиграем, я вас завтра по крышам погоняю', 'we lose this and ill chase you over the roofs tomorrow'],
      ['палку-глаз поставьте! я что, один вижу, что темно?', 'stick an eye down! am i the only one who sees its dark?'],
      ['у меня рука сломана была, и то лучше играл', 'i played better with a broken arm'],
    ],
    reply: [
      ['ЗАТКНУЛИСЬ ОБА', 'SHUT UP BOTH OF YOU'],
      ['во дворе разберёмся', 'well settle it downstairs'],
    ],
    answer: [
      ['понял. стой там', 'got it. stay there'],
      ['идея фигня. но пошли', 'rubbish idea. lets go'],
    ],
    hooked: [['ОТПУСТИ ЖИРДЯЙ', 'LET GO YOU LARDBUCKET']],
    behind: [['ещё не всё!! мы пацаны или кто', 'not over yet!! are we men or what']],
    ahead: [['жмём! не ржать! ЖМЁМ', 'push! stop giggling! PUSH']],
  },
  // Has a brother who has seen, done and beaten everything. Long sentences without a full stop.
  braggart: {
    start: [
      [
        'у меня брат с чемпионом за одной партой сидел я щас всех один вынесу',
        'my brother sat next to the champion at school ill take them all on my own',
      ],
      ['я вчера двадцать ноль сыграл но запись стёрлась', 'i went twenty nil yesterday but the tape got wiped'],
    ],
    kill: [
      ['и это я ещё левой рукой и телевизор смотрю', 'and thats left handed while watching telly'],
      ['меня в сборную звали между прочим', 'i was asked to join the national team by the way'],
      ['брат говорит так вообще никто не может', 'my brother says nobody can do that at all'],
    ],
    death: [
      ['это я специально чтобы они расслабились', 'i did that on purpose so they relax'],
      ['меня ударило током от мышки правда честно', 'my mouse gave me an electric shock honest'],
      ['их там было человек двадцать и все невидимые', 'there were about twenty of them and all invisible'],
    ],
    friendDies: [
      ['я бы спас но у меня шнурок развязался настоящий', 'id have saved you but my shoelace came undone my real one'],
      [
        'вот брат бы так не умер он вообще ни разу не умирал',
        'my brother wouldnt have died like that he has never died at all',
      ],
      ['я знал что так будет просто не хотел расстраивать', 'i knew that would happen i just didnt want to upset you'],
    ],
    towerLost: [
      ['я её почти починил', 'i had nearly mended it'],
      ['у нас на даче башня выше', 'weve got a taller one at our dacha'],
    ],
    towerWon: [
      ['это я её ещё в начале надломил', 'i cracked it right at the start thats why'],
      ['запомните меня таким', 'remember me like this'],
    ],
    push: [
      ['идите идите я догоню я бегаю стометровку за девять', 'you go ill catch up i run a hundred metres in nine'],
      [
        'щас покажу приём его только трое в мире знают и двое забыли',
        'ill show you a trick only three people know and two forgot',
      ],
    ],
    boss: [
      [
        'я Гротака один бил кулаком у него до сих пор вмятина',
        'i beat grothak alone with my fist hes still got the dent',
      ],
    ],
    idle: [
      [
        'а у меня брат в этом лесу медведя видел и медведь первый поздоровался',
        'my brother met a bear in this forest and the bear said hello first',
      ],
      ['эту игру вообще мой дядя придумал', 'actually my uncle invented this game'],
      ['мне четыре дискеты за этот ник давали', 'i was offered four floppies for this nickname'],
      ['если б я играл за тех мы бы уже проиграли', 'if i was on the other side wed have lost by now'],
      ['брат вернётся из армии вот тогда поиграем', 'wait till my brother gets back from the army'],
    ],
    reply: [
      ['не было такого. у меня свидетели', 'never happened. ive got witnesses'],
      ['я вообще молчал', 'i never said a word'],
    ],
    answer: [
      ['я так и собирался просто ты первый написал', 'i was just going to you typed it first'],
      ['знаю. знаю. я это ещё вчера знал', 'i know. i know. i knew it yesterday'],
    ],
    hooked: [['это не он меня это я его подтянул', 'he didnt hook me i pulled him over here']],
    behind: [
      ['брат ноль сорок отыгрывал правда не в эту игру', 'my brother came back from nil forty not in this game though'],
    ],
    ahead: [['ну а я что говорил. а? что я говорил', 'what did i say. eh? what did i say']],
  },
  // Six years old, and here until supper.
  child: {
    start: [
      ['мама сказала до ужина!! давайте быстро победим', 'mum said until supper!! lets win quick'],
      ['а можно я ослика возьму. ну пожалуйста', 'can i have the donkey. pleeease'],
    ],
    kill: [
      ['МАМ Я ПОБЕДИЛ ДЯДЮ', 'MUM I BEAT A GROWNUP'],
      ['это я!!! это всё я нажал!', 'that was me!!! i pressed all of it!'],
      ['он упал смешно. давай ещё', 'he fell funny. again'],
    ],
    death: [
      ['это не считается я ел котлету', 'doesnt count i was eating'],
      ['мне темно. а где все', 'its dark. where is everyone'],
      ['брат толкнул!!', 'my brother pushed me!!'],
    ],
    friendDies: [
      ['а он вернётся? а когда? а сейчас?', 'is he coming back? when? now?'],
      ['я видел всё из куста', 'i saw everything from a bush'],
      ['не умирай пожалуйста', 'please dont die'],
    ],
    towerLost: [
      ['можно её склеить?', 'can we glue it?'],
      ['я её не трогал она сама', 'i didnt touch it it fell by itself'],
    ],
    towerWon: [
      ['БАБАХ', 'KABOOM'],
      ['а можно камешек на память', 'can i keep a little stone'],
    ],
    push: [
      ['ура все идут гулять', 'yay everyone is going for a walk'],
      ['чур я первый! нет, второй. нет, пятый', 'me first! no second. no fifth'],
    ],
    boss: [['он большой?? а я на стул встану', 'is he big?? ill stand on a chair']],
    idle: [
      ['я назвал крипа Толик. не бейте Толика', 'i named a creep tony. dont hit tony'],
      ['а что делает кнопка S. а почему я стою', 'what does S do. why am i standing'],
      ['ТОЛИКА УБИЛИ', 'THEY KILLED TONY'],
      ['а вы завтра тоже будете?', 'will you be here tomorrow too?'],
      ['кабан меня лизнул!! нет. укусил', 'the boar licked me!! no. bit me'],
    ],
    reply: [
      ['не ругайтесь а то мама выключит', 'dont fight or mum will switch it off'],
      ['а я скажу учительнице', 'im telling teacher'],
    ],
    answer: [
      ['хорошо!! а что это значит', 'ok!! what does it mean'],
      ['я прочитал по слогам, я согласен', 'i sounded it out, i agree'],
    ],
    hooked: [['ААА меня везут!! можно ещё?', 'AAA im flying!! can we do it again?']],
    behind: [['а давайте все сначала и я буду за них', 'lets start over and im on their side']],
    ahead: [['мы самые сильные и ещё пирог остался', 'we are the strongest and there is pie left']],
  },
  // Everything can be had for something else.
  swapper: {
    start: [
      ['меняю мид на верх + жвачку', 'swap mid for top + chewing gum'],
      ['кому нижнюю? недорого', 'who wants bottom? cheap'],
    ],
    kill: [
      ['шмотки есть? а если поискать', 'got any stuff? let me check'],
      ['голова одна, торг уместен', 'one head, make me an offer'],
      ['махнулся: он мне фраг, я ему ничего', 'fair swap: he gave me a kill i gave him nothing'],
    ],
    death: [
      ['э, так не договаривались', 'oi, that wasnt the deal'],
      ['верните хоть ботинки', 'at least give me the boots back'],
      ['меня кинули', 'ive been had'],
    ],
    friendDies: [
      ['его ножик чур мой', 'bagsy his knife'],
      ['я ему две наклейки должен был. уже нет', 'i owed him two stickers. not any more'],
      ['вставай, у меня твоя сдача', 'get up, ive got your change'],
    ],
    towerLost: [
      ['за такую башню я бы просил три ихних', 'id have asked three of theirs for that'],
      ['продешевили', 'we let that go too cheap'],
    ],
    towerWon: [
      ['разбираем по кирпичику, пацаны, всё в дело', 'take it brick by brick lads, its all worth something'],
      ['вот это обмен!', 'now thats what i call a swap!'],
    ],
    push: [
      ['иду, но ты мне потом лес отдаёшь', 'im coming but then i get the forest'],
      ['кто со мной, тому фантик с машинкой', 'come with me and ill give you a car sticker'],
    ],
    boss: [
      [
        'у Гротака камень. я уже сменял его на велик, надо брать',
        'grothaks got the stone. ive already swapped it for a bike so we have to get it',
      ],
    ],
    idle: [
      ['у кого лишняя мана? даю мелочью', 'spare mana anyone? ill pay in coppers'],
      ['меняю кассету на кассету. не глядя', 'swap a tape for a tape. no looking'],
      ['за пирог отдам секрет. секрет хороший', 'a secret for a pie. its a good secret'],
      ['филин в лесу сидит на нормальных деньгах', 'the owl in the forest is sitting on decent money'],
      ['никому щенок не нужен? он сам пришёл. хороший', 'anybody want a puppy? he just turned up. hes lovely'],
    ],
    reply: [
      ['полтинник, и я скажу, что это был я', 'fifty and ill say it was me'],
      ['не орите, покупателей распугаете', 'dont shout youll scare off the customers'],
    ],
    answer: [
      ['а мне что за это', 'whats in it for me'],
      ['по рукам', 'done'],
    ],
    hooked: [['за доставку не плачу', 'im not paying for delivery']],
    behind: [
      ['берём их базу, отдаём нашу. ещё и доплатят', 'we take their base, they take ours. they might even pay extra'],
    ],
    ahead: [['цены растут! держим, не сдаём!', 'prices are up! hold, nobody sells!']],
  },
  // Svetka from the third entrance. Whatever happens, she has a rhyme for it, and it hurts.
  rhymer: {
    start: [
      ['раз два три четыре пять, будем пятого ругать', 'one two three four, number five is to blame for the score'],
      ['кто последний, тот вонючка, у него на лбу колючка', 'last one there smells of old bear'],
    ],
    kill: [
      ['шлёп на спину, нос в малину', 'flat on your back, quack quack quack'],
      ['плакса-вакса, вытри нос, твой герой в крапиву врос', 'cry baby bunting, look who went hunting'],
      ['бэ-э-э :Р', 'nyah nyah :P'],
    ],
    death: [
      ['дуракам закон не писан, кто меня толкнул, тот лысый', 'whoever pushed me is as bald as can be'],
      ['я не умерла, я прилегла', 'im not dead im gone to bed'],
      ['зараза. без рифмы', 'cow. that one doesnt rhyme'],
    ],
    friendDies: [
      ['был герой у нас горяч, отскочил от всех, как мяч', 'hot head hero, score is zero'],
      [
        'выходил один, как в сказке, возвращается в повязке',
        'off he went all brave and bold, came back flat and rather cold',
      ],
      [
        'эй, герой, вставай с земли, твои тапочки ушли',
        'get up, get up, you lazy lump, your slippers left you on your rump',
      ],
    ],
    towerLost: [
      ['башня-башня, где была? кашу съела, умерла', 'tower tower tall and round, ate its porridge and fell down'],
      ['ротозеи, ротозеи, вас самих пора в музеи', 'gawpers gawpers in a row, where did all the bricks just go'],
    ],
    towerWon: [
      ['бум-бум-бум, башня изюм', 'bish bash bosh, tower squash'],
      ['была башня с крышей, стала чуть пониже', 'once there was a tower so tall, now theres just a bit of wall'],
    ],
    push: [
      ['тыры-пыры, рыба-сыр, кто не с нами, тот кефир', 'eeny meeny, cheese and fish, who stays home is a jelly dish'],
      ['айда гурьбой, лапша, за мной', 'all together, noodles, hurry, last one in gets eaten with curry'],
    ],
    boss: [
      [
        'у Гротака шарф в полоску, мы пришли снимать причёску',
        'grothak grothak big and hairy, hes got a scarf and he isnt scary',
      ],
    ],
    idle: [
      ['на дороге кто стоит? у кого живот болит?', 'who is standing in the lane? someones got a tummy pain'],
      ['капитан, капитан, у тебя в носу банан', 'captain captain, la di da, got a carrot up his ear'],
      ['скучно. спойте', 'bored. sing something'],
      [
        'на заборе кто-то пишет, кто читает, тот не дышит',
        'theres a word up on the wall, if you read it you are small',
      ],
      ['кто меня играть не звал, в муравейнике пропал', 'who didnt ask me out to play sat in ants the other day'],
    ],
    reply: [
      ['кто ругается, тот сам таракан и чемодан', 'im a mirror youre a shoe, everything you say is you'],
      ['кто как обзывается, тот так и называется', 'takes one to know one'],
    ],
    answer: [
      [
        'ладно, ладно, не реви, пять минут, и мы твои',
        'all right all right no need to cry, five more minutes and well be by',
      ],
      ['сам иди. ой. то есть иду', 'go yourself. oh. i mean coming'],
    ],
    hooked: [['повар, повар, отцепись, я костлявая, как рысь', 'cook cook let me go, ive got no meat from top to toe']],
    behind: [
      ['нас побили, наплевать, завтра выйдем вас пугать', 'beat us now, we dont care, well be back tomorrow, so there'],
    ],
    ahead: [
      [
        'тили-тили, трали-вали, мы вам уши оторвали',
        'tilly tally, down your alley, we won the hill, you got the valley',
      ],
    ],
  },
};

/**
 * Parting words for the end of a match, kept outside CHAT because they are keyed by neither manner
 * nor occasion. Some still sound like one voice in particular: 'gg. MUM IM COMING' suits the
 * child, and nothing here keeps another speaker from getting it. The first pair is the same in
 * both languages but still has to be written twice, since a pair needs both sides. Lines added
 * here enter lineCount by themselves.
 */
export const farewells: readonly TextPair[] = [
  ['gg', 'gg'],
  ['гг. завтра в шесть у качелей', 'gg. tomorrow at six by the swings'],
  ['гг. МАМ ИДУ', 'gg. MUM IM COMING'],
  ['гг, виноват был пятый', 'gg, it was the fifth'],
];
/**
 * Counts lines, not strings: a pair in two languages is one. Object.values(one) gives fourteen
 * lists of pairs, and flat() opens just one level, so what is left is the pairs themselves;
 * flattening a level deeper would count each language and double the figure. The sum starts from
 * farewells.length instead of 0, which is how the parting words get in. With the present tables
 * that is 4, plus 31 for the captain, who has a third push line, plus 30 for each of the other
 * four: 155. It follows the tables, so there is no number to update by hand.
 */
export const lineCount = Object.values(CHAT).reduce(
  (sum, one) => sum + Object.values(one).flat().length,
  farewells.length,
);
