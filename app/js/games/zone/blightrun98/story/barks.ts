/*
 * Holds the lines that people, the toad and the ravine speak, grouped by the occasion that calls
 * for them. Each line is written as Russian, an upright stroke and English, and the lines function
 * turns such a block into a list of texts. An occasion has either one list for everybody or a list
 * for each of four sides, so a reader has to find out which form it has got before picking a line.
 * Traders and beasts have no list of their own in the divided groups, and looking up their side
 * there gives undefined.
 */
import type { Text } from '../rules/records.ts';
import { lines } from './lines.ts';

/** What people say by themselves: one list for all, or one for each side. */
export const BARK: Readonly<Record<string, readonly Text[] | Readonly<Record<string, readonly Text[]>>>> & {
  /**
   * Pins this one occasion to a plain list. By the general type an entry may be a list or a table
   * by side, which would force a check before taking a line by number; with this added, the toad's
   * announcements can be indexed directly. It also makes the key required, so removing toad from
   * the table is a compile error, while any other occasion could vanish unnoticed. Dividing the
   * toad's lines by side would break the promise made here.
   */
  toad: readonly Text[];
} = {
  spot: {
    blightrun: lines(`
      Вон он! Слева! | There he is! On the left!
      Чужой на нитке! | Stranger on the thread!
      Ложись! Ложись, говорю! | Get down! Get down, I said!
      Мужики, к оружию! | Lads, your guns!
      Вижу тебя! Не подходи! | I see you! Keep away!
      Сколько их? Сколько?! | How many? How many are there?!
      Не хотел я этого, слышишь?! | I never wanted this, d’you hear?!
      Рая, уводи малого! | Raya, take the boy inside!`),
    bandit: lines(`
      Оп-па, ходячий! | Well now, a walking one!
      Вали его, пока тёпленький! | Drop him while he’s warm!
      Куртку не дырявь, сказал! | Mind the jacket, I said!
      Куда, падла, куда?! | Where d’you think you’re going, you bastard?!
      Ты чё тут забыл, а? | What’re you after here, eh?
      Заходи справа, он один! | Go round the right, he’s alone!
      Сапоги мои! Я первый сказал! | The boots are mine! I said it first!
      Мордой в землю! Живо! | Face in the dirt! Now!
      Шеф велел живьём! Как выйдет! | The boss wants him alive! If it works out!
      Добегался, дядя! | End of the road, mister!`),
    military: lines(`
      Цель! Сто метров, у столба! | Target! A hundred metres, by the pole!
      Стой! Стой, стрелять буду! | Halt! Halt or I fire!
      Контакт, юг! Контакт! | Contact, south! Contact!
      Товарищ лейтенант, вон он! | Lieutenant, there he is!
      К бою! Кашин, патроны! | Action! Kashin, ammo!
      Руки! Руки покажи, ну! | Hands! Show me your hands!
      Наш или не наш? Наш или нет?! | Is he ours? Is he ours or not?!
      Огонь! Огонь, чего ждёте! | Fire! Fire, what are you waiting for!`),
    vowkeep: lines(`
      Именем Знака! | In the name of the Mark!
      Лицо в списках не значится! | Person not listed!
      Пункт седьмой, на поражение! | Clause seven, shoot to kill!
      Нарушитель, назовитесь для протокола! | Trespasser, state your name for the record!
      Предупреждение считать сделанным! | Consider yourself warned!
      Стража, по форме! | Vowkeep, in due form!`),
  },
  dogs: {
    blightrun: lines(`
      Собаки! Спиной ко мне встань! | Dogs! Get your back against mine!
      Одна не ходит, гляди сзади! | There’s never just one, look behind you!
      Не беги! Побежишь, догонят! | Don’t run! Run and they’ll have you!
      В горло метит, руку выставь! | It goes for the throat, get your arm up!
      Мясо! Мясо ей кинь! | Meat! Throw it some meat!
      Господи, да сколько их... | God, how many are there...`),
    bandit: lines(`
      Шавки! Бей по шавкам! | Mutts! Shoot the mutts!
      Уйди, тварь, уйди! | Get off, you brute, get off!
      Ногу! Ногу отдай, падаль! | My leg! Let go of my leg!
      Кидай ей Витьку! Шучу! | Throw them Vitka! Only joking!`),
    military: lines(`
      Звери, с фланга! | Beasts on the flank!
      Короткими! Короткими бей! | Short bursts! Short bursts!
      Круговую! Держать круг! | All-round defence! Hold the circle!
      Мама, мамочка... | Mum, oh Mum...`),
    vowkeep: lines(`
      Объект неразумный, огонь без оклика! | Irrational party, fire without challenge!
      Держать черту! | Hold the line!
      Не внесён! Ликвидировать! | Not registered! Remove it!`),
  },
  warn: lines(`
    Сойти с моста. Считаю до четырнадцати. Один. | Get off the bridge. I’ll count to fourteen. One.
    Семь. Я не шучу. Восемь. | Seven. I mean it. Eight.
    Назад! У меня там люди молодые, им стрелять приказано! | Get back! My men are young, and they’ve orders to shoot!
    Или платишь, или уходишь. Стоять тут нельзя. | You pay or you go. Nobody stands here.`),
  idle: {
    blightrun: lines(`
      Три дня ничего не гудит. Не люблю, когда не гудит. | Three days, and nothing hums. I don’t like it when nothing hums.
      Ты по чьей нитке шёл? По Витькиной? Её уж перевесить надо. | Whose thread did you come by? Vitka’s? That wants marking again.
      Снилось, что на работу проспал. Проснулся, плакать хочется. | Dreamt I’d overslept for work. Woke up, could have cried.
      Олега не видал? Ну да... Я так спросил. | Seen Oleg? No, I know... I was only asking.
      Подъём хороший будет, куплю дочке велосипед. Ей, правда, уже двадцать. | One good lift, and I’ll buy my girl a bicycle. She’ll be twenty by now.
      Вон та берёза вчера ближе стояла. | That birch was closer yesterday.
      Я последний раз иду. Всё. Сто пудов последний. | This is my last time out. That’s it. I swear, the last.
      Кинь железо и слушай. Глазами тут одни дураки ходят. | Throw your iron and listen. Only fools walk by their eyes here.
      Сапоги от покойника не бери. Он за ними идёт. | Don’t take a dead man’s boots. He comes after them.
      Покурим да пойдём. Чего стоять, страшней только. | A smoke, and we’ll go. Standing about only makes it worse.
      Видел ночью свет в Зольной. Окно, второй этаж. Не спрашивай. | I saw a light in Cindervale last night. A window, second floor. Don’t ask.
      Жена пишет, крыша течёт. А чего я ей отвечу? | My wife writes that the roof leaks. What am I supposed to say?
      Если меня не будет, мешок под нарами. Там письма. | If I’m not back, there’s a sack under my bunk. With letters.
      Слышишь, кукушка? А я её с той осени не слышал. | Hear that cuckoo? I haven’t heard one since that autumn.
      Гудело прямо под ногой, маленькое, тёплое. Взял, а рука потом неделю плакала. | It hummed right under my foot, a small warm thing. I took it, and my hand cried for a week.
      Раньше нас сюда автобус возил. На картошку. | A bus used to bring us here. To lift potatoes.
      Не свисти. Вот просто не свисти, и всё. | Don’t whistle. Just don’t, all right?
      Шёл назад, а следы мои навстречу. Сошёл с тропы, пропустил. | I was coming back, and my own tracks were coming towards me. I stepped off the path and let them by.
      Бартеров за «Каплю» дал полторы. Я б и за рубль отдал, она по ночам разговаривала. | Barterov gave me fifteen hundred for a Drop. I’d have let it go for a rouble, it used to talk at night.
      Ты это, поешь. Лицо у тебя как у тех, кто не поел и пошёл. | You should eat. You’ve got the look of those who didn’t eat and went.
      Тут клуб был. Танцы. Я вон у того столба Ленку ждал. | There was a club here. Dances. I used to wait for Lenka by that post.
      Четвёртый опять с третьим говорит. Жалко мужика. | Post Four’s talking to Three again. Poor devil.
      Костёр видишь, к костру и иди. Если он стоит на месте. | If you see a fire, go to the fire. If it’s staying where it is.
      Узел мой, кажись, третий снизу. Или четвёртый. Много там. | Mine’s the third knot from the bottom, I think. Or the fourth. There are a lot of them.
      Вода кончилась у меня. А у тебя? Ну и ладно, дойдём. | I’m out of water. You? Well, never mind, we’ll get there.
      Малого нашего не видел? Опять за забор полез, герой. | Seen our kid? Over the fence again, the hero.
      Вот ты скажи, ты чего потерял? И я не знаю. А тянет. | Tell me, what is it you lost? I don’t know either. But it pulls at you.
      Ружьё чищу третий раз. Руки занять. | That’s the third time I’ve cleaned this gun. Gives my hands something to do.`),
    bandit: lines(`
      Зябко, блин. И жрать охота. | Bloody cold. And I’m starving.
      Шеф третью ночь не спит. Ходит. Это хуже, чем когда орёт. | The boss hasn’t slept for three nights. He walks about. I’d rather he shouted.
      Я Серому должен, Серый Шлюзу, Шлюз мне. А денег ни у кого. | I owe Sery, Sery owes Sluice, Sluice owes me. And nobody’s got any money.
      Чё этот фотограф поёт? Скажи ему. Не, ты скажи. | What’s that photographer singing for? Tell him to stop. No, you tell him.
      У меня батя такой же ствол имел. Забрали вместе с батей. | My old man had a gun like this. They took it away, and him with it.
      Вчера один плакал, просил отпустить. Я отпустил. Шефу не вякни. | There was one crying yesterday, begging me to let him go. I let him go. Don’t you tell the boss.
      Кто карты мечет? Опять краплёные, гнида! | Who’s dealing? They’re marked again, you louse!
      Мне б сейчас в город, в кино. Сел бы и ни в кого не целился. | I’d like to be in town now, at the pictures. Just sitting there, not aiming at anybody.
      Ты в Саню стрелял, в мае? И я нет. А кто тогда? | Did you shoot that Sanya, in May? Me neither. So who did?
      Слышь, а чего он по-культурному так говорит? Меня аж трясёт. | Why’s he have to talk so polite, the boss? Gives me the shakes.
      Сапог жмёт, зараза. Чужой. | Damn boot pinches. It’s not mine.
      Пусти погреться! Пусти, сказал, не то сам вылетишь! | Let me near that fire! Move, or I’ll move you!
      Говорят, на Свалке наши золото нашли. Никто оттуда не вернулся, так хорошо живут. | They say our lot on the Dump found gold. None of them’s come back, that’s how well they’re doing.
      Не стой за спиной! Не стой у меня за спиной! | Don’t stand behind me! Don’t you stand behind me!
      Завязываю. Ещё месяц, и завязываю. | I’m getting out. Another month and I’m out.`),
    military: lines(`
      Хлеб снился. Чёрный, с корочкой. | I dreamt of bread. Black, with a crust.
      Девятое июля помнишь? Вот и я помню. | Remember the ninth of July? So do I.
      Лейтенант опять на том берегу один стоит. Ракетницу чистит. | The Lieutenant’s on the far bank by himself again. Cleaning the flare gun.
      Под мостом кто-то дышит. Не, ты послушай. | Something’s breathing under the bridge. No, listen.
      Мне два месяца осталось. Было. В апреле. | I had two months left. That was in April.
      Пуговкин во сне письмо диктует. Хорошее. | Pugovkin dictates letters in his sleep. They’re good ones.
      Рыба вчера всплыла. Вся. Глазами вверх. | The fish came up yesterday. All of them. Eyes up.
      Если меня позовут снизу, держи меня. За ремень держи. | If something calls me from down there, hold on to me. By the belt.
      Четыре сухаря. На восемь. Ломай. | Four biscuits. For eight. Break them.
      Тот берег вижу. Тот берег молчит. | I see the far bank. The far bank is silent.
      Бабка опять сидит. Дай ей шинель, не донесёт лейтенант. | The old woman’s out there again. Give her a greatcoat, the Lieutenant won’t say anything.
      Меня Колей зовут, если что. Для письма. | My name’s Kolya. In case. For the letter.
      Сколько времени? А на твоих? Вот и у меня стоят. | What’s the time? What does yours say? Mine’s stopped, too.`),
    vowkeep: lines(`
      Поле вспахано. Наряд на вспашку не выдавался. | The field has been ploughed. No order for ploughing was issued.
      За ночь пришло ноль, ушло двое. Сальдо отрицательное. | Arrivals in the night: none. Departures: two. The balance is negative.
      Клятва, параграф второй: «не оборачиваться». Параграф первый утрачен. | The vow, paragraph two: “do not look back”. Paragraph one has been lost.
      Засов, у вас ворота открываются внутрь или наружу? Уточните письменно. | Bolt, does your gate open inwards or outwards? Confirm in writing.
      Борозда сегодня на ладонь ближе. Внесите. | The furrow is a hand’s breadth closer today. Enter it.
      Выдан один сапог. Расписались двое. | Issued: one boot. Signed for by two persons.
      Если с поля вернусь я, проверить меня на общих основаниях. | Should I return from the field, I am to be checked like anybody else.
      Тишина в норме. Норма завышена. | Silence is at the prescribed level. The prescribed level is too high.
      Устав не спит одиннадцатые сутки. Сон ему не утверждён. | Ustav has not slept for eleven days. Sleep has not been approved for him.
      Свет на поле. Источник просит не беспокоить. | Light on the field. The source asks not to be disturbed.`),
  },
  rain: lines(`
    Дождь. Теперь болта не услышишь. | Rain. You won’t hear the bolt now.
    В дождь тихони мокрые, и их видно. Лучше б не видно. | The hushes get wet in the rain, and you can see them. I’d rather not.
    Сядь под навес. Сядь, никуда она не денется. | Get in under the roof. Sit down, it’ll all still be there.
    Мать в дождь всегда дверь открывала. Послушать. | My mother always opened the door when it rained. To listen.
    Промок до костей. А кости и так ноют. | Soaked to the bone. And the bones ached already.
    Порох береги. Под мышку сунь. | Keep your powder dry. Stick it under your arm.
    Пахнет яблоками. Ветер с Сада, отойди. | Smells of apples. The wind’s from the Orchard, come away.
    Хорошо льёт. Следы смоет. Наши и те. | It’s coming down well. It’ll wash out the tracks. Ours and the others.
    В такую погоду Федя дрова под полу прятал. Сухие нёс. | On days like this Fyodor carried the wood under his coat. He kept it dry.
    За ворот течёт. Плащ-то у Олега остался. | It’s running down my neck. Oleg’s still got my raincoat.`),
  hear: {
    blightrun: lines(`
      Слышал? | Did you hear that?
      Тихо. Тихо все. | Quiet. Quiet, everybody.
      Кто там? Отзовись! | Who’s there? Say something!
      Ветка... Нет, не ветка. | A twig... No, it isn’t.
      Постой. Я гляну. | Wait. I’ll take a look.`),
    bandit: lines(`
      Кто там шарится? | Who’s creeping about?
      Выползай, не трону! Почти! | Crawl out, I won’t hurt you! Much!
      Серый, ты? Серый?! | Sery, is that you? Sery?!
      Ща пойду и найду, хуже будет! | If I’ve got to come looking, you’ll be sorry!
      Чё за звук, а? | What was that?`),
    military: lines(`
      Стой, кто идёт? | Halt, who goes there?
      Шум, двадцать метров. Проверяю. | Noise, twenty metres. Checking.
      Пароль! Пароль говори! | Password! Say the password!
      Рогов?.. Товарищ лейтенант, это вы? | Rogov...? Lieutenant, is that you?`),
    vowkeep: lines(`
      Посторонний звук. Занести, проверить. | Extraneous sound. Enter it, then investigate.
      Тишина нарушена в четвёртом квадрате. | Silence has been breached in square four.
      Шорох. Предъявите шорох. | A rustle. Produce the rustle.`),
  },
  hurt: {
    blightrun: lines(`
      А-а! Попали! | Aah! I’m hit!
      Нога! Братцы, нога! | My leg! Lads, my leg!
      Ничего... Ничего, навылет. | It’s all right... It’s all right, it went through.
      Бинт! Скорей! | A bandage! Quick!
      За что?! | What did I do to you?!`),
    bandit: lines(`
      А, гад! Плечо! | Ah, you bastard! My shoulder!
      Порву! Порву гада! | I’ll kill him! I’ll tear him apart!
      Не бросайте! Пацаны! | Don’t leave me! Boys!
      Больно же, блин! | That bloody hurts!
      Ты труп, понял?! Труп! | You’re dead, you hear?! Dead!`),
    military: lines(`
      Ранен! Ранен я! | I’m hit! I’m hit!
      Санитара! | Medic!
      Мама... | Mum...
      Терплю! Держу позицию! | I’m all right! Holding position!`),
    vowkeep: lines(`
      Ущерб средней тяжести! | Moderate damage!
      Клятва держит! | The vow holds!
      Кровь. Казённая. | Blood. Government property.`),
  },
  lost: {
    blightrun: lines(`
      Ушёл. И слава богу. | He’s gone. Thank God.
      Где он? Видишь его? | Where is he? Can you see him?
      Пусть идёт. Хватит на сегодня. | Let him go. That’s enough for one day.
      Не стреляйте больше. Всё. | Stop shooting. It’s over.`),
    bandit: lines(`
      Сдрейфил! Слинял! | He’s lost his nerve! He’s run!
      Под землёй найду, слышишь?! | I’ll find you, d’you hear?! Wherever you are!
      Кто упустил? Ты упустил! | Who let him go? You let him go!
      Да он сам где-нибудь сдохнет. | He’ll drop dead somewhere by himself.`),
    military: lines(`
      Потерял. Веду наблюдение. | Lost him. Keeping watch.
      Не вижу цели. Все целы? | No target. Everybody in one piece?
      Отбой. Отбой, Пуговкин, дыши. | Stand down. Stand down, Pugovkin, breathe.`),
    vowkeep: lines(`
      Нарушитель выбыл. Дело не закрывать. | Trespasser departed. Leave the file open.
      Преследование не предусмотрено. | Pursuit is not provided for.`),
  },
  advance: {
    blightrun: lines(`
      Обойду! Прикрой! | I’ll go round! Cover me!
      Пошёл! Пошёл, пока заряжает! | Go! Go while he’s loading!
      За мной, по следу иди! | Follow me, step where I step!`),
    bandit: lines(`
      Зажимай его! К забору! | Pin him down! Against the fence!
      Ну, иди сюда, родной! | Come here, sweetheart!
      Чё встали? Он один, давай! | What are you standing for? He’s alone, go on!`),
    military: lines(`
      Двое справа, пошли! | Two on the right, move!
      Перебежкой! До столба! | Next bound! To the pole!`),
    vowkeep: lines(`
      Черту вперёд на десять шагов! | Advance the line ten paces!
      Сближение согласовано! | Approach approved!`),
  },
  reload: {
    blightrun: lines(`
      Пустой! Прикрой! | I’m out! Cover me!
      Сейчас, сейчас, руки... | Hold on, hold on, my hands...
      Заряжаю! | Loading!`),
    bandit: lines(`
      Пустой, блин! | I’m bloody out!
      Погоди, погоди, щас! | Wait, wait, just a second!
      Дай магазин! Дай, жмот! | Give me a mag! Give it here, you miser!`),
    military: lines(`
      Перезаряжаю! | Reloading!
      Последний магазин! | Last magazine!`),
    vowkeep: lines(`
      Боекомплект списан, выдаю новый! | Ammunition written off, issuing more!`),
  },
  grenade: lines(`
    Граната! | Grenade!
    Ложись! Ложись! | Down! Get down!
    Бегом отсюда! | Run! Get out of here!
    Под ноги! Под ноги кинул! | At your feet! It’s at your feet!`),
  throws: lines(`
    Лови! | Catch!
    Головы! | Heads down!
    Бросаю! | Throwing!
    На, держи! | Here you are!`),
  wounded: lines(`
    Эй... Браток... | Hey... Brother...
    Аптечка есть? Мне бы только до дороги. | Got a first-aid kit? I only need to get to the road.
    Пить... | Water...
    Посиди со мной. Минуту. | Sit with me. Just a minute.
    Скажи нашим, у камня лежу. У большого. | Tell them I’m by the stone. The big one.`),
  captive: lines(`
    Тсс. Дверь прикрой. | Shh. Shut the door.
    Ты от Бартерова? Скажи, что от Бартерова. | Are you from Barterov? Tell me you’re from Barterov.
    Девять дней. Или десять? | Nine days. Or is it ten?
    Руки развяжи. Пальцев не чую. | Untie my hands. I can’t feel my fingers.`),
  babushka: lines(`
    Не ходи туда. | Don’t go there.
    И туда не ходи. | Don’t go there either.
    Вон тот пошёл. В синей куртке. Я говорила. | That one went. In the blue jacket. I told him.
    Посиди со мной, сынок. Всё успеешь. | Sit with me, son. There’s time for it all.
    Коля, ты?.. Нет. Обозналась. | Kolya, is that you...? No. My mistake.`),
  rumour: lines(`
    За Плужным Знаком стоят печки без домов. Тёплые все. Кто-то же топит. | Beyond Ploughmark there are stoves without houses. All of them warm. Somebody must be lighting them.
    Один дошёл до окна 4 и вернулся. Живёт у себя, здоров, только отзывается на другое имя. | One man got to window 4 and came back. He lives at home, he’s well, only he answers to another name.
    Вертолёт над болотом слышал? Он там третий год садится. | Heard the helicopter over the bog? It’s been landing there for three years.
    На Свалке нашли пианино. Играет, если уйти. | They found a piano on the Dump. It plays if you go away.
    Почтальон принёс письмо мальчику, который только весной родится. | The Postman brought a letter for a boy who won’t be born till spring.
    Боркалин каждую полночь пускает ракету. На том берегу никто не отвечает. А вчера ответили. | Borkalin sends up a flare every midnight. Nobody answers from the far bank. Last night somebody did.
    В Печном Доле не называй себя по имени. Печка запомнит и будет звать. | In Kilnhollow, don’t say your name. A stove will remember it, and call you.
    Тариф ищет плёнку. За неё троих уже закопали, и все трое не брали. | Tariff’s after a film. Three men have been buried for it, and none of them had it.
    Сад зацвёл. Значит, опять кто-нибудь пойдёт за яблоками. | The Orchard’s in flower. So somebody will be going for apples again.
    В овраге на Свалке говорят голоса. Брат мой клянётся, что мамин слышал. Она жива, мама. | There are voices in the ravine on the Dump. My brother swears he heard Mum’s. She’s alive, our mum.
    У нас в автобусе на четырнадцатом маршруте сидит гитарист. Давно сидит. | There’s a guitar player in the number 14 bus. He’s been sitting there a long time.
    Мельник каждую ночь выносит собакам миску. Близко не подходит. | The Miller takes a bowl out to the dogs each night. He doesn’t go close.
    Лифт на болоте видел? Оттуда осенью ботинок упал. С ноги. Завязанный. | Seen the lift in the bog? Last autumn a shoe fell out of the sky. Still tied.
    Часы в Зольной стоят на десяти минутах первого. А бьют каждый час. | The clock in Cindervale has stopped at ten past twelve. But it strikes every hour.
    Говорят, на верёвке у Гоши ночью один узел развязался. Сам. А из калитки никто не вышел. | They say one of the knots on Gosha’s rope came undone last night. By itself. And nobody came out of the wicket.`),
  toad: lines(`
    Внимание! Внимание! | Attention! Attention!
    Автобусы поданы! | The buses are waiting!
    Возьмите документы! | Take your papers!
    Закройте окна! | Close all windows!
    Животных не брать! | No animals!
    Вы вернётесь через три дня! | You will be back in three days!`),
  laugh: lines(`
    Ха! Ну ты дал. | Ha! That’s a good one.
    Ох, не к ночи. | Oh, not at this time of night.
    Погоди, погоди... А! А-а! | Hang on, hang on... Oh! Oh, I see!
    Витька его лучше рассказывал. | Vitka told it better.
    Не могу. Дай отдышусь. | Stop it. Let me get my breath.
    Это ж правда было. Я его знал. | But that’s true. I knew him.
    Дурак ты, ей-богу. Давай ещё. | You’re an idiot, honestly. Tell another.
    Смешно... Подвинься к огню, дрожишь весь. | That’s funny... Move up to the fire, you’re shaking.`),
  aimed: lines(`
    Ствол опусти. Тут дети ходят. | Put that gun down. There are children about.
    Ты чего, парень? Ты чего? | What’s got into you, lad? What is it?
    Опусти. Тихо. Вот так. | Lower it. Easy. That’s it.
    Убери, сказал! Дважды не прошу! | Put it away, I said! I don’t ask twice!
    Здесь не целятся. Здесь едят. | We don’t point guns here. We eat here.`),
  hello: {
    blightrun: lines(`
      Здорово. По какой нитке пришёл? | Hello. Which thread did you come by?
      О, девяносто восьмой. Живой! | Ninety-eight! You’re alive!
      Садись, подвинемся. | Sit down, we’ll move up.
      Один? А второй где? Ну, садись... | Alone? Where’s the other one? Well, sit down...
      Болтов отсыпать? У меня есть. | Want some bolts? I’ve plenty.
      Ну, рассказывай. Или молчи, тоже хорошо. | Well, tell us. Or don’t, that’s good, too.
      Тебя Рая искала. С миской. | Raya was looking for you. With a bowl.
      С возвращением, брат. | Welcome back, brother.`),
    bandit: lines(`
      Чё надо? | What d’you want?
      Проходи, раз шеф пустил. И не зыркай. | Go on, if the boss let you in. And keep your eyes down.
      Хорошая куртка. Береги. | Nice jacket. Look after it.
      Опять ты. Везучий, гад. | You again. Lucky bastard.`),
    military: lines(`
      Проходите. Не задерживайтесь. | Move along. Don’t stop here.
      Из деревни? Хлеба нет там? | From the village? Have they got any bread?
      Здравия желаю. Что слышно, нас меняют? | Good day. Any word, are we being relieved?
      Смотрите под ноги, у перил гудит. | Mind your step, it hums by the railing.`),
    vowkeep: lines(`
      Прибытие отмечено. Цель прибытия отмечена за вас. | Your arrival has been entered. So has its purpose; we chose one.
      Фамилия, имя, потерянное. | Surname, first name, thing lost.
      Стойте за чертой. Черта под вами. | Stand behind the line. You are standing on it.
      Знак виден. Руками не показывать. | The Mark is in sight. No pointing.`),
  },
  night: lines(`
    Не спишь? И я. | Can’t sleep? Nor can I.
    Фонарь убери, лицо своё освещаешь. Оно не нам одним видно. | Put that torch down, it lights up your face. We’re not the only ones who can see it.
    Гитару слышишь? Дом там. Если она не подходит ближе. | Hear the guitar? Home’s that way. Unless it’s coming closer.
    Я до утра посижу. Ложись, я посижу. | I’ll sit up till morning. Lie down, I’ll sit up.
    Огонь не отпускай. Подкинь. | Don’t let the fire go down. Put some on.
    Звёзд сколько. В городе их столько не было. | All those stars. We never had so many in town.
    Кто-то ходит за забором. Босиком. | Somebody’s walking behind the fence. Barefoot.
    Под утро хуже всего. Потом легче. | It’s worst just before morning. Then it gets better.`),
  wins: {
    blightrun: lines(`
      Всё. Отмучился. | It’s over. He’s at peace.
      Прости, парень. | Sorry, lad.
      Глаза закройте ему кто-нибудь. | Somebody close his eyes.
      Наши целы? Все целы? | Is everybody all right? All of us?
      И чего ты к нам полез... | What did you have to come for...`),
    bandit: lines(`
      Лежи, лежи. | You stay there.
      Сапоги, я сказал, мои! | Those boots are mine, I said!
      А гонору-то было! | And he was so full of himself!
      Готов. Карманы проверь. | He’s done. Go through his pockets.`),
    military: lines(`
      Цель поражена. | Target down.
      Я попал... Я попал в него. | I hit him... I hit him.
      Чисто. Не смотри, Кашин. Не смотри. | Clear. Don’t look, Kashin. Don’t look.`),
    vowkeep: lines(`
      Вычеркнут. | Struck off.
      Погрести слева от ворот. | To be buried to the left of the gate.`),
  },
  artifact: lines(`
    Гудит у тебя. На поясе. Ты спи отдельно, ладно? | You’re humming. On your belt. Sleep somewhere else, will you?
    Хороший подъём. Тарифу не показывай. | That’s a good lift. Don’t let Tariff see it.
    Ой, дай послушать... Нет. Убери. | Oh, let me listen... No. Put it away.
    У Олега такая была. Он всё улыбался с ней. | Oleg had one like that. He smiled all the time.
    Снимай на ночь. Она во сне больше берёт. | Take it off at night. It takes more while you sleep.`),
  gore: lines(`
    Ты в крови весь. Садись, перевяжу. | You’re covered in blood. Sit down, I’ll bandage you.
    Рая! Тряпок и воды! | Raya! Cloth and water!
    Это твоя? Твоя кровь? | Is that yours? Is it your blood?
    Не ложись. Ляжешь, не встанешь. | Don’t lie down. If you lie down you won’t get up.`),
  thanks: lines(`
    Спасибо, брат. Я думал, мимо пройдёшь. | Thanks, brother. I thought you’d walk past.
    Я тебя запомню. Лицо запомню. | I’ll remember you. I’ll remember your face.
    Дай руку... Крепкая. Настоящая. | Give me your hand... It’s strong. It’s real.`),
};

/** What the ravine answers. */
export const echoes: readonly Text[] = lines(`
  Ты один? | Are you alone?
  Это я. Не узнал? | It’s me. Don’t you know me?
  Иди сюда, тут неглубоко. | Come down here, it isn’t deep.
  Скажи ещё что-нибудь. | Say something else.
  Мы тебя вчера ждали. | We waited for you yesterday.
  Нас шестеро. Теперь семеро. | There are six of us. Seven now.
  Мама велела домой. | Mum says to come home.
  Не свети. Не надо на нас светить. | Don’t shine that. Please don’t shine that on us.`);
