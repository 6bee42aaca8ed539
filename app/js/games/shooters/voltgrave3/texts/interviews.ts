/*
 * Holds two post-defeat interview snippets for each bot, each written once in Russian and once in
 * English. A caller looks up a bot's key, picks one of its two snippets, then takes the half for
 * the language in use. The Record over BotKey makes the compiler demand an entry for each key, so
 * a bot added to the cast fails type checking here until it has its interviews. The inner tuple
 * fixes the number at two, so code may index 0 or 1 without checking for a gap. BotKey is imported
 * as a type, so this module has no run-time dependency on the cast.
 */
import type { BotKey } from './cast.ts';

/**
 * Position alone tells the languages apart: Russian is at 0 and English at 1, and the labels ru
 * and en exist only for the type checker. Both halves are plain strings, so a swapped pair still
 * compiles and shows up only on screen. One string carries the whole exchange, prompt and answer
 * together: Russian marks each change of speaker with a dash, English with curly quotation marks.
 * Nothing else separates the speakers, so a new entry needs the same punctuation to stay readable.
 * The curly apostrophe also lets English text sit inside single-quoted strings without escaping.
 */
type Pair = readonly [ru: string, en: string];

/** What somebody says into the microphone who has just lost, out of breath and against his will. */
export const INTERVIEWS: Readonly<Record<BotKey, readonly [Pair, Pair]>> = {
  plimsoll: [
    [
      '— Обидно? — Обидно? ДА Я СЧАСТЛИВ! Тридцать лет учу бегать, и хоть кто-то побежал!',
      '“Disappointed?” “Disappointed? I’M HAPPY! Thirty years I’ve taught them to run, and at last somebody ran!”',
    ],
    [
      '— Что скажете команде? — Спина прямая! Не сутулимся, даже в нокауте!',
      '“A word to the team?” “Backs straight! No slouching, not even when unconscious!”',
    ],
  ],
  gruffjaw: [
    [
      '— Что помешало? — Фуб. — Простите? — ФУБ! Отойди, ударю.',
      '“What went wrong?” “Toof.” “Excuse me?” “TOOF! Ftep back or I hit you.”',
    ],
    ['— Есть кого поблагодарить? — Нет. …Маму.', '“Anybody you would like to thank?” “No. …Mum.”'],
  ],
  chitterz: [
    ['— Ваши чувства? — Одно. — Какое? — Цк.', '“Your feelings?” “One.” “Which?” “Tsk.”'],
    [
      '— Что не получилось? — Семь. Восемь. Девять. Вы стоите на моей лапе.',
      '“What didn’t work?” “Seven. Eight. Nine. You’re standing on my leg.”',
    ],
  ],
  vixtra: [
    [
      '— Викстра, вы проиграли! — Викстра? Проиграла? Девушка, это был двойник. Я сама только приехала.',
      '“Vixtra, you’ve lost!” “Vixtra? Lost? My dear, that was a double. I’ve only just arrived.”',
    ],
    ['— Последний вопрос… — Нет. Последний ответ. НЕТ.', '“One last question…” “No. One last answer. NO.”'],
  ],
  norbert: [
    [
      '— На кого ставили? — На себя. — А в прошлый раз? — На себя. — Домой пойдёте? — Пешком.',
      '“Whom did you back?” “Myself.” “And last time?” “Myself.” “Going home?” “On foot.”',
    ],
    [
      '— Уроки из поражения? — Да! Система работает! Надо только удвоить! У вас сотни не будет?',
      '“Any lessons?” “Yes! The system works! One only has to double! You wouldn’t have a hundred on you?”',
    ],
  ],
  mothilda: [
    [
      '— Как вы пропустили ту ракету? — Она летела… и светилась… и прямо ко мне…',
      '“How did you miss that rocket?” “It flew… and it glowed… and it came straight to me…”',
    ],
    [
      '— Посмотрите в камеру! — Ой. Там лампочка. Не выключайте. Пожалуйста, не выключайте.',
      '“Look into the camera!” “Oh. There’s a little lamp. Don’t turn it off. Please don’t turn it off.”',
    ],
  ],
  kelpo: [
    [
      '— Ваш комментарий? — Буль. — Развёрнуто? — Буль-буль. Не лезет голова, снимите кто-нибудь шлем.',
      '“Your comment?” “Blub.” “Could you say more?” “Blub blub. It’s stuck, will somebody take this helmet off.”',
    ],
    [
      '— Планы на лето? — Море. — А если не хватит денег? — Тогда река.',
      '“Plans for the summer?” “The sea.” “And if the money doesn’t stretch?” “Then a river.”',
    ],
  ],
  samovarr: [
    [
      '— Вы злитесь? — Я?! ЗЛЮСЬ?! ЭТО У МЕНЯ ЛИЦО ТАКОЕ ГОРЯЧЕЕ!',
      '“Are you angry?” “ME?! ANGRY?! MY FACE IS ALWAYS THIS HOT!”',
    ],
    [
      '— Судейство? — Не буду. Обещал доктору. Не бу… ОН ЖЕ СЛЕПОЙ! СЛЕПОЙ КАК ЯЩИК!',
      '“And the referee?” “No. I promised my doctor. I won’t… HE’S BLIND! BLIND AS A CRATE!”',
    ],
  ],
  crateman: [
    [
      '— Что чувствуете? — Тут никого. — Но вы же говорите! — Это доски.',
      '“How do you feel?” “Nobody here.” “But you’re talking!” “That’s the planks.”',
    ],
    [
      '— Выйдете к болельщикам? — А их много? — Двое. — Приоткрою.',
      '“Will you come out for the fans?” “Are there many?” “Two.” “I’ll open it a crack.”',
    ],
  ],
  lullabeth: [
    [
      '— Няня, что случилось? — Тише, дяденька, не плачь, улетел под лавку мяч.',
      '“Nanny, what happened?” “Hush now, mister, do not bawl, someone lost a little ball.”',
    ],
    ['— Вам больно? — Немножко. Подуйте.', '“Does it hurt?” “A little. Blow on it.”'],
  ],
  coombert: [
    [
      '— Почему отдали крышу? — Кто отдал? Я отдал? Слышь, ты крошки видишь? Моя крыша.',
      '“Why did you give up the roof?” “Who gave up what? See those crumbs? My roof.”',
    ],
    ['— Пара слов! — Курлык. — Это одно. — Курлык.', '“A couple of words!” “Coo.” “That’s one.” “Coo.”'],
  ],
  klavdia: [
    [
      '— Клавдия, вы великая! — Да ну вас. Ноги-то поднимите, я под вами вытру.',
      '“Klavdia, you’re a legend!” “Get away with you. Lift your feet, I’ll do under them.”',
    ],
    [
      '— О чём вы думали одиннадцать лет? — Что позовут.',
      '“What did you think of, these eleven years?” “That somebody would ask me.”',
    ],
  ],
};
