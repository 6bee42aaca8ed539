/*
 * Runs the talk show room, where the hero sits pinned to a couch until a chain of flags breaks the
 * hypnosis. Giving Tavra the cards sets handsFull, after which the banjo can topple the jug and
 * set wet, and a faint at the tape over a wet desk leads into zap, which sets bearFried and clears
 * frozen. From then on the bear's use entry runs finale, which ends the game. The look, use, talk
 * and item entries read these flags when called, so one set of hotspots serves both halves of the
 * scene. Scripts are generators that yield speech, animations and pauses in order.
 */
import { C } from '../../kit/paint/palette.ts';
import { blit, hash, line } from '../../kit/paint/tools.ts';
import type { Hotspot, Point, Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { fan, laugh } from '../stage.ts';
import { audience } from '../view/parts.ts';
import { tavraRoom, tavraSet } from '../view/talkshow.ts';

/**
 * Shared by setup, which places the hero here, and update, which compares his position with it.
 * Were the two to use different numbers, he would jump as soon as update ran while frozen.
 */
const seat = { x: 84, y: 157 } as const;

/** On the air: the desk loses its water, and she her last free hand. */
function* playBanjo(g: Game): Script {
  // Checked before reach and before banjoPlaying is set, so this early return leaves no flag to
  // undo.
  if (g.flags.bearFried) {
    yield g.say('drovik', 'Оно своё отыграло. Мы все своё отслушали.');
    return;
  }
  yield reach(g, 0.4);
  // Moves the banjo from the set into the hero's hands: the set's state function and the hotspot's
  // when both hide it, while sprites draws it beside him. Each path out of the script below this
  // point has to clear the flag again, or the banjo stays hidden and cannot be clicked.
  g.flags.banjoPlaying = true;
  g.sfx('banjo');
  yield 1.6;
  // Three outcomes, tested in this order. With the desk already wet the audience merely groans;
  // with Tavra's hand free she saves the jug; with her hands full it falls. Testing wet first
  // keeps the jug from breaking a second time.
  if (g.flags.wet) yield fan(g, 'Бра-во. Не на-до боль-ше.');
  else if (!g.flags.handsFull) {
    yield* lines`
      tavra: Какая прелесть! Кувшин так и пляшет! Я его придержу, мои хорошие. Свободной рукой.
    `(g);
    // Cleared here as well because this branch returns before the shared reset at the end. It
    // comes ahead of the hint, so the banjo is back in its place while Drovik speaks.
    g.flags.banjoPlaying = false;
    yield g.say(
      'drovik',
      'Кувшин едет к краю, а она его держит. Занять бы ей обе руки. Чем-нибудь, что ведущие не выпускают.',
    );
    return;
  } else {
    g.sfx('glass');
    g.fx.shake = 0.3;
    // The lasting result of the puzzle step. It switches the set, the desk and the jug to their
    // wet versions, and it is what faint tests to choose between a harmless fall and zap.
    g.flags.wet = true;
    g.sfx('splash');
    yield* lines`
      plimb: Кувшин танцевал! И упал! Прямо на стол! Ему понравилось!
      tavra: Ничего, мои хорошие! Это просто слёзы, которые не успели!
      drovik: Стол мокрый. Микрофон над столом. Осталось, чтобы она его уронила.
    `(g);
  }
  g.flags.banjoPlaying = false;
}

/**
 * The common refusal for forbidden reaching, returned by the entries for Tavra, the bear, the
 * desk, the microphone and the jug while the spell holds. It changes no puzzle flag, so it can be
 * repeated freely.
 */
function* grabBear(g: Game): Script {
  // Not yielded, so his reach is still under way when Tavra's pointing starts on the next line.
  // Yielding it would make her wait for him to finish.
  g.anim('drovik', 'reach', 0.5);
  yield g.anim('tavra', 'point', 1.2);
  yield g.say('tavra', 'СИДЕТЬ!');
  g.fx.shake = 0.2;
  // The longer exchange plays when the 'sit' count is 1; any other count gets the single line
  // about his legs.
  if (g.count('sit') === 1)
    yield* lines`
      drovik: …сижу.
      plimb: А мне? А мне прикажите!
      tavra: Кролик, сидеть!
      plimb: Не буду! Ой! Я впервые кого-то не послушался! Можно ещё?
    `(g);
  else yield g.say('drovik', 'Ноги сами. Двадцать лет дрессировки в очередях.');
}

/** She hears who played the cook. */
export function* faint(g: Game): Script {
  // Can be played more than once. On a dry desk she gets up again and no puzzle flag is set, so
  // the player may show the tape early, then fetch the water and show it again.
  const tavra = g.actor('tavra');
  yield g.say(
    'drovik',
    g.first('cowTold')
      ? 'В нашей комедии повара играла корова. Настоящая. Вот запись.'
      : 'Корова. Та же самая. С прошлого обморока не изменилась.',
  );
  yield g.anim('tavra', 'up', 0.6);
  yield g.say('tavra', 'КОРОВА?! У меня на диване люди, которые снимались с КОРОВОЙ?!');
  // keepAct goes with the pose so that she stays down through the pauses and lines that follow. It
  // has to be undone by hand: the dry branch does so below, and the wet branch leaves it to wake,
  // which replaces the pose with 'frazzled'.
  Object.assign(tavra, { act: 'faint', keepAct: true });
  g.sfx('thump');
  g.fx.shake = 0.4;
  // Splits the scene: with wet set, zap takes over and the recovery below is skipped. With it
  // unset, she lies there for the pauses, stands up, and the last line hints that water is
  // missing.
  if (g.flags.wet) {
    yield* zap(g);
    return;
  }
  yield 1.2;
  yield fan(g, 'У-па-ла. Кра-си-во у-па-ла.');
  yield 1;
  Object.assign(tavra, { act: '', keepAct: false });
  yield* lines`
    tavra: И мы снова в эфире! Я просто проверяла пол! Пол прекрасный!
    drovik: Микрофон упал на сухой стол. Стукнул, и всё. Не хватает воды.
  `(g);
}

/** Water, a microphone, a bear full of the latest electronics. */
function* zap(g: Game): Script {
  // Turns on the sparks that sprites draws. It stays set through the pause and the bear's last
  // words, so the sparks last exactly as long as those do.
  g.flags.zap = true;
  g.sfx('zap');
  g.fx.flash = 0.8;
  yield 0.7;
  g.sfx('zap');
  g.fx.shake = 0.8;
  yield g.say('bear', 'Об-ни-ми ме… Ос-тань-ся с… Бз-з-з. Мама.');
  g.sfx('pop');
  g.flags.zap = false;
  // Both flags change in one step because the room treats them as opposites: some entries test
  // bearFried and others frozen. Clearing frozen also stops update from pulling the hero back to
  // his seat, and gives the hotspots their walking points again.
  Object.assign(g.flags, { bearFried: true, frozen: false });
  // The same track that the room's music function returns once bearFried is set, so leaving and
  // coming back keeps the tune.
  g.music('office');
  wake(g);
  yield* lines`
    plimb: Медведь дымится! И больше не крутится! И никто не крутится!
    fan: Ой. А который час?
    fan: А который ДЕНЬ?!
    fan: Я не улыбалась с девяносто первого. Почему у меня болят щёки?
    tavra: Где я? Почему у меня в руках чужие вопросы? Кто эти люди и почему они сидят?
    drovik: Вы приказали.
    tavra: Я? Я и такси-то остановить не могу!
  `(g);
  yield* lines`
    drovik: Вас гипнотизировал медведь. А вы остальных. Откуда он у вас?
    tavra: Прислали поклонники. Я думала, он просто внимательный слушатель.
    drovik: Надо посмотреть на него поближе. Теперь можно.
  `(g);
}

/** How everybody stands once nobody is bewitched. */
function wake(g: Game): void {
  // Called from zap at the moment of change and from setup on a later visit, so both give the same
  // scene. It touches actors and leaves flags alone; the caller must already have set bearFried.
  Object.assign(g.actor('tavra'), { act: 'frazzled', keepAct: true, hypno: false });
  g.actor('bear').v = 'fried';
  // Setup makes Plimb scripted with no one to follow while he sits. This releases him to trail
  // behind Drovik.
  Object.assign(g.actor('plimb'), { scripted: false, follow: 'drovik' });
}

/** On the bear's label stands where the next case begins. */
function* finale(g: Game): Script {
  // Offered by the bear's use entry once bearFried is set. It runs straight through to the end of
  // the game, with no choices on the way.
  yield reach(g);
  g.sfx('rip');
  yield* lines`
    drovik: Бирка. «Фамблкрейт. Мягкая игрушка для твёрдых людей. Детский городок, вход со двора».
    plimb: Детский городок! Там горки! Там шарики! Там… почему на бирке пуля?
    drovik: Это застёжка.
    plimb: А почему медведь пахнет сигарой?
  `(g);
  g.sfx('bell');
  yield* lines`
    drovik: Телефон. На столе у Тавры звонит мой телефон.
    nibbet: Алло, это вас. Я перевёл звонок. Через стену. Не спрашивайте.
    chief: Дровик! Жена вернулась! Сидит, не улыбается, ругает суп! Счастье-то какое!
    drovik: Дело закрыто.
    chief: Только она просит передать… она просит автограф. Коровы.
  `(g);
  g.sfx('hangup');
  Object.assign(g.actor('plimb'), { act: 'grin', keepAct: true });
  yield* lines`
    tavra: Погодите! А как же передача? Чем мне её закончить?
    drovik: Скажите людям, чтобы шли домой.
    tavra: …Идите домой, мои хорошие.
    fan: УРА-А-А!
  `(g);
  g.sfx('cheer');
  yield g.say('drovik', 'Самая успешная передача сезона. Кончилась.');
  const mulva = g.actor('mulva');
  g.place('mulva', 'tavra', 350, 186, 'w');
  // Dresses the cow as the starDress flag says, with a fallback for when it was not set. She is
  // placed at x 350 and made visible before walking left to 172, so her entrance comes from the
  // right.
  Object.assign(mulva, { v: g.flags.starDress ?? '', visible: true, scripted: true });
  yield g.walkTo('mulva', 172, 186, { free: true });
  g.sfx('moo');
  yield* lines`
    mulva: Му.
    tavra: Это… она? Сама? Та самая ко…
  `(g);
  // This faint is not undone, unlike the dry one: the fade and the press page follow, so she stays
  // on the floor.
  Object.assign(g.actor('tavra'), { act: 'faint', keepAct: true });
  g.sfx('thump');
  g.fx.shake = 0.4;
  yield* lines`
    drovik: И на этот раз без медведя.
    plimb: Последнее слово за звездой!
    mulva: Му-у.
  `(g);
  yield g.fadeOut(2);
  // Set between fadeOut and fadeIn, so the switch from studio to newspaper happens in the dark. t0
  // records the moment the page begins.
  g.closeup = { kind: 'press', edition: 'free', t0: g.time };
  yield g.fadeIn(2);
  yield 4;
  yield g.fadeOut(0.8);
  // Comes last, after the page has been shown and faded out. Setting it earlier would mark the
  // game as ended with the closing scene still playing.
  g.ended = true;
}

/** While one must sit, one reaches for things; later one may walk to them. */
const from =
  (walk: Point) =>
  ({ flags }: Game): Point | undefined =>
    flags.frozen ? undefined : walk;
/**
 * Builds a hotspot from the shared geometry in tavraRoom plus its texts. Order matters: the
 * wrapped walk must follow the spread, or the plain point would replace it, and more comes last,
 * so an entry may override anything before it.
 */
const thing = (id: keyof typeof tavraRoom, more: Omit<Hotspot, 'id'>): Hotspot => ({
  id,
  ...tavraRoom[id],
  walk: from(tavraRoom[id].walk),
  ...more,
});
/**
 * The set asks for its state through this function, so the water and the banjo follow the flags
 * without a new setup.
 */
const set = tavraSet(({ flags }) => ({ wet: Boolean(flags.wet), banjo: !flags.banjoPlaying }));

export const talkshowRoom: Room = {
  ...set,
  name: 'У Тавры',
  // Tied to the bear's state, so a return visit after the spell gets the office tune.
  music: ({ flags }) => (flags.bearFried ? 'office' : 'tavra'),
  // Puts everyone in the bewitched arrangement first, whatever the progress. The wet and handsFull
  // flags are left alone, so a player who leaves midway keeps the spilt water and the handed-over
  // cards.
  setup(g) {
    // Derived anew on each setup, which keeps the two flags opposite: an unfried bear means the
    // hero is stuck again, even if he had left through the exit.
    g.flags.frozen = !g.flags.bearFried;
    // These two belong to a running script. Left over from an earlier visit, they would hide the
    // banjo or keep the sparks going.
    Object.assign(g.flags, { banjoPlaying: false, zap: false });
    // While frozen he is always seated. Afterwards he is seated just when his current room is not
    // 'tavra'; if he is already here, he keeps his position.
    if (g.flags.frozen || g.hero.room !== 'tavra') g.place('drovik', 'tavra', seat.x, seat.y, 'e');
    g.place('plimb', 'tavra', 122, 157, 'e');
    Object.assign(g.actor('plimb'), { scripted: true, visible: true, follow: null, act: '', keepAct: false });
    g.place('tavra', 'tavra', 230, 150, 'w');
    Object.assign(g.actor('tavra'), { visible: true, hypno: true, act: '', keepAct: false });
    g.place('bear', 'tavra', 258, 118, 's');
    Object.assign(g.actor('bear'), { visible: true, z: 60, v: '' });
    // Must come after the placements above, since it overwrites the hypnotised Tavra, the bear's
    // look and Plimb's scripted state that they have just set.
    if (g.flags.bearFried) wake(g);
  },
  *enter(g): Script {
    // With the spell broken there is no show to greet him, so he comes in without laughter or
    // speech.
    if (g.flags.bearFried) return;
    laugh(g);
    if (g.first('tavra102'))
      yield* lines`
        tavra: А вот и наши гости, мои хорошие! Сидеть! Нет-нет, это я любя!
        plimb: Я сел! Сам! Дровик, у меня ноги умнее меня!
        fan: Мы вас лю-бим. Мы вас лю-бим. Мы не моргаем.
        drovik: Встать не могу. Медведь смотрит прямо на меня. Шляпу пониже, мысли покороче.
        tavra: Сегодня и всегда: звёзды комедии! Расскажите нам всё! Мы никуда не торопимся! Мы НИКОГДА не торопимся!
      `(g);
    else yield g.say('tavra', 'И мы снова вместе! Как хорошо, что никто не уходил! Кроме вас. Сидеть!');
  },
  update(g) {
    // He counts as up if he has a path at all, even before his first step, or if either coordinate
    // is off the seat. At x 90, y 157 with frozen set, he is put back at 84, 157, facing east,
    // with the path dropped so it cannot carry him off again.
    const isUp = g.hero.path !== null || g.hero.x !== seat.x || g.hero.y !== seat.y;
    if (g.flags.frozen && isUp) Object.assign(g.hero, { ...seat, path: null, dir: 'e' });
  },
  sprites(g) {
    const { flags, hero, time } = g;
    return [
      ...(flags.banjoPlaying
        ? [
            {
              y: 171,
              // Follows the hero, so it fits wherever he plays. On the couch at 84, 157 the banjo
              // is drawn at 78, 119, less the camera offset.
              draw: (frame: Parameters<typeof blit>[0], camX: number) =>
                blit(frame, g.art.icon('banjo'), hero.x - 6 - camX, hero.y - 38),
            },
          ]
        : []),
      ...(flags.zap
        ? [
            {
              y: 500,
              draw(frame: Parameters<typeof blit>[0], camX: number) {
                // Steps the time so that a burst holds its shape for a twentieth of a time unit
                // and then changes. The same i and now give the same ray, so no spark state needs
                // storing.
                const now = Math.floor(20 * time);
                for (let i = 0; i < 16; i++) {
                  // The arguments differ so that angle and length vary separately. If both hashes
                  // came out as 0.5, the angle would be pi and the length 21, a ray running 21 to
                  // the left along y 104.
                  const [angle, length] = [2 * Math.PI * hash(i, now, 3), 6 + 30 * hash(i, 7, now)];
                  const x = 230 - camX;
                  const colour = i % 2 ? C.lamp : C.sky[4];
                  // The vertical part is scaled by 0.6, which flattens the burst into an ellipse.
                  // Its centre, x 230, is where setup stands Tavra, so moving her means moving
                  // this too. Odd and even rays take different colours.
                  line(frame, x, 104, x + Math.cos(angle) * length, 104 + 0.6 * Math.sin(angle) * length, colour);
                }
              },
            },
          ]
        : []),
    ];
  },
  drawFront: (frame, { time, flags }) => audience(frame, time, 187, Boolean(flags.bearFried)),
  vain: [
    'В прямом эфире это выглядело глупо. Рейтинг вырос.',
    'fan: А-а-ах. А что э-то бы-ло?',
    'Вышло глупо. Сейчас это повторят замедленно, с трёх сторон.',
    'tavra: Что он делает, мои хорошие? Мы не знаем! Узнаем после рекламы!',
    'Руки у меня затекли. Я их чувствую как чужие. Чужие тоже не помогают.',
    'Это вырежут. Это прямой эфир, но это вырежут.',
  ],
  actors: {
    tavra: {
      name: 'Тавра',
      walk: from([186, 172]),
      face: 'e',
      look: ({ flags }: Game) =>
        flags.bearFried
          ? 'Тавра. Волосы дымятся, взгляд ясный. Впервые за три дня моргает своими глазами.'
          : [
              'Тавра. Улыбается всем лицом, кроме глаз. Глаза крутятся отдельно.',
              'Она сама под гипнозом. Улыбку держит, а спит. Профессионал.',
              'Боится только одного: позора. На столе книга «Как не упасть в обморок». Закладка на первой странице.',
            ],
      // An entry may return a line to say or a script to run. Here the spell chooses grabBear, and
      // the waking Tavra merely talks.
      use: ({ flags }: Game) => (flags.bearFried ? 'tavra: Не трогайте, я током бьюсь! Я чувствую!' : grabBear),
      talk: (g: Game) => g.talkTo('tavra'),
      items: {
        // Handing over the cards is the step that makes the banjo work. They are dropped from the
        // inventory after the reach, and handsFull is not cleared anywhere in this room, so she
        // holds them from then on. After the bear is fried the early return leaves the cards with
        // the player.
        *cards(g: Game): Script {
          if (g.flags.bearFried) {
            yield g.say('tavra', 'Ещё вопросы? У меня свой один: кто оплатит такси за три дня?');
            return;
          }
          yield reach(g);
          g.drop('cards');
          g.flags.handsFull = true;
          g.sfx('flip');
          yield* lines`
            tavra: Вопросы! Столько вопросов! О-о-о! «Кто вы, когда никто не спрашивает?» Какая прелесть! Обеими руками!
            drovik: Ни один ведущий не выпустит карточки. Теперь у неё заняты обе руки.
            plimb: А чем она будет держать кувшин?
            drovik: Вот именно.
          `(g);
        },
        // Returns the faint script itself, not a call to it. Once the bear is fried the tape gives
        // a plain line, so zap cannot be started twice from here.
        tape: ({ flags }: Game) =>
          flags.bearFried ? 'tavra: Та самая комедия? Не показывайте. Я стою. Я впервые за три дня стою сама.' : faint,
        gun: lines`
          tavra: Оружие! Какая искренность! Аплодисменты!
          fan: Хлоп. Хлоп. Хлоп.
          drovik: Убрал. Давно мне так вяло не аплодировали за пистолет.
        `,
        lampshade: 'tavra: Шляпка! Примерю после эфира! То есть никогда!',
        cream: 'tavra: Пена? Мы в прямом эфире не бреемся, мы в прямом эфире любим!',
        paper: 'tavra: Обо мне пишут? А почему мелко?',
        plimb: 'tavra: Какой мягкий! Мишка, подвинься! Мишка не хочет. Мишка против.',
        banjo: playBanjo,
      },
    },
    bear: {
      name: 'Плюшевый медведь',
      walk: from([280, 174]),
      face: 'n',
      look: ({ flags }: Game) =>
        flags.bearFried
          ? 'Медведь. Крестики вместо глаз, дым вместо обаяния. Сбоку бирка.'
          : [
              'Медведь. Глаза крутятся, как два маленьких Флиндера.',
              'Изнутри тикает. Игрушки не тикают. Игрушки, которые мне нравятся, не тикают.',
            ],
      // The same click moves from refusal to ending: grabBear before the short circuit, finale
      // after it.
      use: ({ flags }: Game) => (flags.bearFried ? finale : grabBear),
      talk: ({ flags }: Game) =>
        flags.bearFried
          ? 'bear: Бз-з. Пра-во на ад-во-ка-та.'
          : ['bear: Обними меня. Останься. Не моргай.', 'bear: Я тебя люблю. Я вас всех люблю. Я записал адреса.'],
      items: {
        gun: ({ flags }: Game) => (flags.bearFried ? 'Лежачего медведя не бьют. Его изучают.' : grabBear),
        plimb: 'plimb: Здравствуй, мишка! Он меня обнял! Глазами! Мне кругло!',
        cream: 'Залепить ему глаза пеной? Не дотянусь: «сидеть» действует и на руки.',
        lampshade: 'Накрыть медведя абажуром! Поздно. Абажур в первой студии, а я в пятой.',
        banjo: playBanjo,
        '*': ({ flags }: Game) => (flags.bearFried ? 'Ему уже ничего не поможет. И слава богу.' : grabBear),
      },
    },
  },
  hot: [
    thing('couch', {
      name: 'Диван для гостей',
      look: [
        'Смотрите сегодня: диван. Сорок гостей сели на него и не встали. Сорок первый даёт показания.',
        'plimb: Я засунул лапу между подушек! Там визитки! Там расчёска! Там кто-то держит меня за лапу.',
      ],
      use: ({ flags }: Game) =>
        flags.frozen ? 'Я бы встал. Но колени подписали контракт.' : 'Сел. Сам. Добровольно. Совсем другое ощущение.',
      talk: 'Хороший диван. Будь у меня такой дома, я бы не стал детективом. Я бы никем не стал.',
    }),
    thing('window', {
      name: 'Ночной город',
      look: [
        'В окне всегда одиннадцать вечера. На улице сейчас день, и там кого-то ждут к обеду.',
        'Не пропустите: луна! Включается кнопкой, выключается тапком.',
      ],
      use: 'tavra: Там ночь, мои хорошие! Куда же вы пойдёте в такую ночь? Она же нарисована!',
      talk: 'plimb: Мне нравится эта луна. Она не гаснет. Дома я каждый раз боюсь, что это насовсем.',
    }),
    thing('banjo', {
      name: 'Банджо',
      // Matches the banjo value handed to the set, so the clickable area goes away together with
      // the picture.
      when: ({ flags }) => !flags.banjoPlaying,
      look: [
        'Банджо. Осталось от гостя, который тоже зашёл на минутку.',
        'Если по нему ударить, в комнате дрожит всё, что может. Особенно стекло.',
      ],
      use: playBanjo,
      talk: 'Дед играл на таком по праздникам. Поэтому праздники у нас были короткие.',
      items: { gun: 'Многие благодарили бы меня.', plimb: 'plimb: Я сыграю ушами! ТРЕНЬ! Ой, струна меня полюбила!' },
    }),
    thing('letters', {
      name: 'Буквы «Тавра»',
      look: [
        'Буквы в мой рост. На афише моего имени буквы были в мой ноготь. И то перепутали.',
        'Буква «Т» держится на скотче. Слава вообще держится на скотче.',
      ],
      use: lines`
        drovik: Я бы потянулся.
        tavra: А мы бы вас попросили, мой хороший.
      `,
      talk: lines`
        drovik: Т, А, В…
        fan: Р! А! Р! А!
        drovik: Какие образованные люди. Отпустите их.
      `,
    }),
    thing('desk', {
      name: 'Стол ведущей',
      look: ({ flags }: Game) =>
        flags.wet
          ? 'Стол мокрый. По нему бегут вода и мои надежды.'
          : 'Розовый стол. Сухой. Над ним микрофон, на нём кувшин с водой. Порядок хороший, но неправильный.',
      // Tests frozen where the bear's entries test bearFried. Setup and zap keep the two opposite,
      // so either gives the same answer.
      use: ({ flags }: Game) => (flags.frozen ? grabBear : 'Липкий. Три дня прямого эфира и варенье.'),
      talk: 'Стол внутри пустой. Там кто-то оставил бутерброд и записку: «Если досидите».',
    }),
    thing('microphone', {
      name: 'Микрофон',
      look: ({ flags }: Game) =>
        flags.bearFried
          ? 'Бывший микрофон. Последнее, что он услышал, была корова.'
          : 'Микрофон на проводе. Провод идёт к медведю. Мокрое и электрическое не дружат. Или дружат слишком сильно.',
      use: ({ flags }: Game) => (flags.frozen ? grabBear : 'Раз, раз. Два уже не получится.'),
      talk: 'Раз, раз. Если меня слышит кто-нибудь с улицы: заберите нас. Если мама: всё хорошо.',
    }),
    thing('jug', {
      // The name changes as soon as the jug falls, but use still meets grabBear until the spell
      // ends. By then the glass is surely broken, because faint calls zap with wet set.
      name: ({ flags }) => (flags.wet ? 'Лужа' : 'Кувшин с водой'),
      look: ({ flags }: Game) =>
        flags.wet
          ? 'Кувшин допел.'
          : [
              'Кувшин у самого края. Тавра придерживает его свободной рукой.',
              'Стекло тонкое, нервное. Дрожит от каждого звука.',
            ],
      use: ({ flags }: Game) => (flags.frozen ? grabBear : 'Осколки и вода. Кулер по-звёздному.'),
      talk: 'Не сейчас. Но ты стой, где стоишь. На краю.',
      items: { banjo: playBanjo, gun: 'Попаду. Только из-за меня двести человек и так уже вздрагивают во сне.' },
    }),
    thing('sign', {
      name: 'Табло',
      look: 'Красное табло. «В ЭФИРЕ». Третьи сутки. Лампочка уже не светит, она просто не может остановиться.',
      use: 'Не дотянусь.',
      talk: 'Погасни, а? Никто же не узнает.',
    }),
    {
      id: 'public',
      rect: [50, 186, 190, 14],
      name: 'Публика',
      // The audience is described by the bear's state, as in drawFront, so text and picture change
      // together.
      look: ({ flags }: Game) =>
        flags.bearFried
          ? 'Люди ищут шапки, сумки и три последних дня.'
          : [
              'Девять голов в первом ряду. У всех глаза крутятся. У одного в разные стороны, талант.',
              'Держат таблички: «Ура», «Ещё», «Спасите». Третья перевёрнута.',
            ],
      use: lines`
        drovik: Помахал.
        fan: Ма-шем. Ма-шем. Ма-шем.
        drovik: Всё, хватит.
        fan: Ма-шем.
      `,
      talk: ({ flags }: Game) =>
        flags.bearFried
          ? lines`fan: Простите, а утюг… Мужчина, вы не знаете, я выключала утюг?`
          : lines`
              drovik: Граждане, вы можете идти домой!
              fan: До-ма хо-ро-шо. Здесь луч-ше.
            `,
      items: {
        gun: 'Публику не трогать. Она и так тронутая.',
        plimb: 'plimb: Я прыгну в зал! Меня поймают! Никто не поймал! Всё равно здорово!',
      },
    },
    thing('exit', {
      name: 'В коридор',
      look: ({ flags }: Game) =>
        flags.frozen
          ? 'Выход. Работает только во время рекламы.'
          : 'Дверь. За ней коридор, за ним улица, на улице дождь. Боже, как хорошо.',
      talk: 'Двенадцать шагов. Я их уже сорок раз прошёл. Глазами.',
      // The frozen test covers just the spoken line. The door and the move to 'warp' happen either
      // way, so he can go out for missing items during the spell, and setup seats him again on
      // return.
      *exit(g: Game): Script {
        if (g.flags.frozen)
          yield g.say('tavra', 'А теперь рекламная пауза! Гости могут размять ноги! Но мы вас найдём!');
        g.sfx('door');
        yield* g.goRoom('warp', { x: 563, y: 150, dir: 's' });
      },
    }),
  ],
};
