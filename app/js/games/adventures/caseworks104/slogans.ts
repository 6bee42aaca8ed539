/*
 * Chooses street slogans to suit the state of the country and shouts them from an endless script.
 * `slogansOf` reads the story flags afresh for each shout, so the loudspeaker changes sides
 * without being restarted.
 */
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';

/** Whoever governs, or would like to, has a loudspeaker on every corner. */
const said = {
  puppet: [
    'ПРЕЗИДЕНТ СОГЛАСЕН! С ВАМИ! СО ВСЕМИ!',
    'КИВНИ РЯДОМ СТОЯЩЕМУ!',
    'НИКАКИХ ВОПРОСОВ! ТОЛЬКО ОТВЕТ! ДА!',
    'СТРАНА НА ВЕРНОМ ПУТИ! КУДА, СООБЩИМ!',
    'ПЛЕЧИ НИЖЕ! КИВОК ШИРЕ!',
    'ПРЕЗИДЕНТ ДУМАЕТ О ВАС! ОДНОЙ РУКОЙ!',
    'СОМНЕНИЯ СДАВАТЬ В ЧЕТВЕРГ!',
  ],
  nobody: ['ТИШИНА БУДЕТ ГРОМКОЙ!', 'ГЛАВЫ НЕТ! СОХРАНЯЙТЕ ТУЛОВИЩЕ!', 'НАШЕДШЕМУ ГОЛОВУ ПРОСЬБА ЕЙ НЕ ПОЛЬЗОВАТЬСЯ!'],
  statue: [
    'ГЭВЕЛТОН! ТВЁРДЫЙ ВЫБОР!',
    'ОН СТОЯЛ ЗА ВАС ДВЕСТИ ЛЕТ! ПОСТОЙТЕ ЗА НЕГО В ОЧЕРЕДИ!',
    'СЕРДЦЕ ИЗ МРАМОРА! НЕ ИЗНОСИТСЯ!',
    'КЛЯНЁТСЯ ОДИН РАЗ! НА ВСЮ ПЛОЩАДЬ!',
    'НЕ ГНЁТСЯ! НЕ СИДИТ! НЕ ВМЕЩАЕТСЯ!',
    'ГОЛУБИ ЗА НЕГО! НА НЁМ!',
    'С НИМ НЕ ДУЕТ!',
  ],
  plimb: [
    'ПЛИМБ! УШИ ДЛЯ НАРОДА!',
    'ОБЕДАМ БЫТЬ! ОБОИМ!',
    'НЕ МЕШАЙТЕ ПРЕЗИДЕНТУ РАДОВАТЬСЯ!',
    'КАЖДОМУ ПО ДЫРКЕ! СЫР ПОЗЖЕ!',
    'УЛЫБНИТЕСЬ! ЭТО НЕ ПРИКАЗ! ЭТО СЛУЧАЙНО!',
    'ПРЕЗИДЕНТ НАШЁЛ ЛУЖУ! ВСЕ К ЛУЖЕ!',
    'КТО ПОТЕРЯЛ ВАРЕЖКУ? ПРЕЗИДЕНТ ДЕРЖИТ!',
  ],
} as const;

/**
 * Tests the latest stage first, because earlier flags may still be set: with both `puppetDown` and
 * `election` true, the statue's slogans win.
 */
export const slogansOf = ({ flags }: Pick<Game, 'flags'>): readonly string[] =>
  said[flags.elected ? 'plimb' : flags.election ? 'statue' : flags.puppetDown ? 'nobody' : 'puppet'];

const pause = 17;

/** For `ambient`: cuts into whatever one was thinking. */
export function* loudspeaker(g: Game): Script {
  for (;;) {
    yield pause;
    // `continue` leads back to the pause, so a blocked shout is dropped and the next try comes 17
    // later.
    if (g.busy || g.dialog || g.closeup || g.speech.length) continue;
    const slogans = slogansOf(g);
    // A count of 1 picks index 0. The four lists share one counter, and the modulo fits it to the
    // current length: count 4 wraps to index 0 in the three `nobody` lines.
    g.say(null, slogans[(g.count('slogan') - 1) % slogans.length]!, { key: 'slogan', x: 160, y: 46 });
  }
}
