/*
 * Writes what is spoken in the film and turns it into sound and subtitles. Small helpers build the
 * entries of `script`: a time, a speaker, the Russian text and options with the English one. Times
 * are offsets from named cues looked up through `timeOf` when the module loads, so lines move
 * along when a cue does. `dialogue` joins the script with the voices of `cast`, and the lines read
 * back from it are put after the sung ones.
 */
import { dialogue, linesOf, type ScriptLine, voice } from '#kits/films/speech.ts';
import type { Subtitle } from '#kits/films/video.ts';
import type { Way } from '#lib/music/speaking.ts';
import { sung } from './music.ts';
import { timeOf } from './script.ts';

/** A man of the stadium. By and by his voice goes, and his breath. */
const booth = { key: 48, breath: 0.12, range: 1.35, pace: 1.32, level: 1.15, room: 0.05 };
/** He shouts; a sports commentator, who was never told what is being played, reports on it live. */
export const cast = {
  senpai: voice('youth', { level: 0.95, pan: 0.15, room: 0.1 }),
  mori: voice('girl', { level: 0.95, pan: -0.15, room: 0.1 }),
  booth: voice('man', booth),
  hoarse: voice('man', { ...booth, key: 51, breath: 0.28, growl: 0.16, range: 1.25, pace: 1.42 }),
  goal: voice('man', { ...booth, key: 49, growl: 0.22, pace: 0.17, level: 1.25 }),
  replay: voice('man', { ...booth, key: 36, size: 0.86, range: 0.6, pace: 0.3, level: 1.25 }),
};
/**
 * Taken from the keys of `cast`, so a misspelt speaker in the script does not compile.
 */
type Who = keyof typeof cast;

/**
 * The speaker is fixed to senpai. The short default delay lets the shout start just after its cue;
 * the sneeze passes 0 to fall right on it.
 */
const shouts = (name: string, text: string, en: string, after = 0.05): ScriptLine<Who> => [
  timeOf(name) + after,
  'senpai',
  text,
  { way: 'shout', en },
];
/**
 * Takes the speaker and manner first and hands back a function for the lines, so that the script
 * below repeats neither. `way` and `read` are left out of the options when missing, rather than
 * set to undefined.
 */
const reports =
  (who: Who, way?: Way) =>
  (name: string, after: number, text: string, en: string, read?: string): ScriptLine<Who> => [
    timeOf(name) + after,
    who,
    text,
    { en, ...(way && { way }), ...(read && { read }) },
  ];
/**
 * Without a way, the line carries just its English text and, if given, `read`.
 */
const says = reports('booth');
/**
 * Excited with the fresh voice; from 'terror' on, `pants` takes over the excited lines.
 */
const cries = reports('booth', 'excited');
/**
 * The hoarse voice has the settings of the booth with more breath, some growl and a quicker pace,
 * 1.42 against 1.32.
 */
const pants = reports('hoarse', 'excited');
/**
 * Same speaker as `pants`; only the way differs.
 */
const whispers = reports('hoarse', 'whisper');

/**
 * A cue name must be one that `timeOf` knows. A negative delay starts a line before its cue, as
 * -0.25 does for the replay, and one cue may carry several lines: 'shout 0' has the shout at 0.05
 * and the report at 0.6. The goal and the slow replay have voices used once, so `reports` is
 * called for them on the spot. The two lines of mori are plain entries, since `shouts` is bound to
 * senpai. A changed delay should be checked against the lines around it, as nothing here keeps
 * them from overlapping.
 */
const script: readonly ScriptLine<Who>[] = [
  says('firstLeaf', 0.3, 'До́брый ве́чер!', 'Good evening!'),
  says('mokoriponde', 0.1, 'Кто игра́ет, мне́ не сказа́ли.', 'Nobody has told me who is playing.'),
  says('measure', 0.25, 'Судья́ подняла́ каранда́ш.', 'The judge has raised her pencil.'),
  shouts('shout 0', 'А́-а!', 'Ah!'),
  cries('shout 0', 0.6, 'Ата́ка!', 'Attack!'),
  says('drawing 2', 0.35, 'Три́ с ми́нусом. За арти́стизм.', 'Three minus. For artistry.'),
  says('kanaMoko', 0.05, 'Лёд почему́-то чёрный. Игра́ем!', 'The ice is black for some reason. Play on!'),
  shouts('shout 1', 'А́-а!', 'Ah!'),
  cries('shout 1', 0.55, 'А́ут!', 'And out!'),
  says('SIT STAY', 0.1, 'Сканди́руют трибу́ны!', 'The stands are chanting!'),
  says('annoyed', 0.1, 'Спо́рит с судьёй. Глаза́ми.', 'He is arguing with the judge. With his eyes.'),
  cries('friend, far', 0.25, 'Тре́нер на трибу́не вскочи́ла!', 'Up in the stand his coach has jumped to her feet!'),
  says('magazineHold', 0.35, 'Хо́д конём! Ко́нь, увы́, просту́жен.', 'A knight’s move! The knight, alas, has a cold.'),
  shouts('shout 2', 'А́…', 'Ah…'),
  cries('shout 2', 0.45, 'А́ксель! Враще́ние!', 'Axel! Into the spin!'),
  cries('itch, and nothing', 0.65, 'Шта́нга!', 'Off the post!'),
  says('drawing 5', 0.2, 'Два́ ба́лла. Трибу́ны несу́т мы́ло.', 'Two points. The stands recommend an optician.'),
  says('devilGreen', -0.1, 'Судья́ улыба́ется. К дождю́.', 'The judge is smiling. That means rain.'),
  shouts('senpaiYell', 'А́-а!', 'Ah!'),
  cries('senpaiYell', 0.6, 'Автого́л?', 'An own goal?'),
  cries('puddleRows', 0.05, 'Не́т, прыжо́к из лу́жи! Чи́сто!', 'No, a jump out of a puddle! Clean!'),
  cries('friend, less far', 0.2, 'Тре́нер бежи́т! Не́т, идёт.', 'The coach is running! No, walking.'),
  cries('nightDate', 0.6, 'Темне́ет! Игра́ем на о́щупь!', 'It is getting dark! We play by touch!'),
  says('devilFlash', 0.95, 'Го́нг? Э́то из бо́кса!', 'A gong? That is boxing!'),
  pants('terror', 0.4, 'Стра́шно! Разбе́г!', 'I cannot look! The run-up!'),
  shouts('shout 3', 'А́-а!', 'Ah!'),
  shouts('shout 4', 'А́-а!', 'Ah!'),
  pants('measure, lost', 0.05, 'Два́ фальста́рта!', 'Two false starts!'),
  says('kanaTitle', 0.2, 'Переры́в. Дышу́.', 'Half-time. I am breathing.'),
  pants('dream', 0.5, 'Судья́ рису́ет! А кто́ су́дит?', 'The judge is drawing! Then who is judging?'),
  whispers('itch', 0.15, 'Внима́ние…', 'Wait for it…'),
  shouts('shout 5', 'А́-а!', 'Ah!'),
  pants('shout 5', 0.6, 'Апелля́ция!', 'Appeal!'),
  says('drawing 11', 0.5, 'Отклонена́. Едини́ца.', 'Denied. One point.'),
  pants('friend, near', 0.35, 'Бе́лый фла́г?', 'A white flag?'),
  pants('stampede 0', 0.05, 'Па́с! Себе́! Опя́ть себе́!', 'He passes! To himself! To himself again!'),
  pants('friend, here', 0.1, 'Э́то плато́к!', 'It is a handkerchief!'),
  pants('itch, more', 0.05, 'Оди́н на оди́н! С но́сом!', 'One on one! With his own nose!'),
  whispers('hush', 0.3, 'Стадио́н не ды́шит.', 'The stadium is not breathing.'),
  whispers('oneLine', 0.5, 'Я́ то́же.', 'Neither am I.'),
  shouts('sneeze', 'Апчхи́!', 'Achoo!', 0),
  reports('goal', 'shout')('blownTitle', -0.15, 'Го́л!', 'Go-o-o-oal!', 'Го-о-о-ол!'),
  says('ハックション', -0.25, 'Повто́р!', 'The replay!'),
  reports('replay')('ハックション', 0.4, 'Апчхи́!', 'A-a-a… choo-oo-oo!', 'А-а-ап… чхи-и-и!'),
  pants('offer', 0.1, 'Награжде́ние! Плато́к!', 'The award! A handkerchief!'),
  pants('relief', 0.1, 'Пла́чет! Не́т, сморка́ется.', 'He is weeping! No, blowing his nose.'),
  says('lastLeaf', 0.7, 'Судья́ подво́дит… черту́.', 'And the judge… draws the line.'),
  [timeOf('herTurn') + 0.2, 'mori', 'А́… а́…', { en: 'Ah… ah…' }],
  pants('logoShot', 0.2, 'Дополни́тельное вре́мя!', 'Extra time!'),
  [timeOf('ending') + 0.5, 'mori', 'А́-а!', { way: 'shout', en: 'Ah!' }],
  pants('ending', 1.15, 'Отве́тный ма́тч! Воды́ мне́!', 'The return match! Water, somebody!'),
];

/**
 * Built once on loading; the subtitles below are taken from it, so both share one set of times.
 */
export const speech = dialogue(cast, script);
/** Whoever speaks is read rather than whoever sings. */
export const subtitles: readonly Subtitle[] = [...sung, ...linesOf(speech)];
