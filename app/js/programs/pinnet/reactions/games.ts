import { escape } from '#lib/escape.ts';
import { answer, isFirstTime, mayRemark } from '../hooks.ts';
import { officeGame } from '../office-games.ts';
import { appPinnet } from '../pinnet.ts';

/** What it says of a new record in each of the office games. */
const records: Readonly<Record<string, string>> = {
  snake3d: 'Змейка выросла на {score}! Ещё немного, и её можно будет скрепить с хвостом.',
  brickwen: '{score} по кирпичам! Стены в этом офисе всё равно были лишние.',
  rush: '{score}! Так быстро у нас ездят только документы на подпись в пятницу.',
  hunt: 'Рекорд охоты: {score}. Добыча, надеюсь, нарисованная?',
  gems: '{score} самоцветами. Бухгалтерия просит сдать по описи.',
  beadrow: '{score} за шарики! У меня нос похожий, но его не трогайте.',
  fallgrid: '{score}! Вот бы и папки на диске так же плотно складывались.',
  chairs: '{score}! Ни один стул в отделе не чувствует себя в безопасности.',
};

/** A record rises with every point: it is worth a word when the game is over, not while somebody plays. */
const looksAgain = 2000;
let waiting: ReturnType<typeof setTimeout> | undefined;

function congratulate(game: string, score: number): void {
  const played = officeGame(game);
  if (played?.win && !['gameover', 'victory'].includes(played.gameState ?? '')) {
    waiting = setTimeout(() => congratulate(game, score), looksAgain);
    return;
  }
  if (!appPinnet.visible) return;
  appPinnet.animate('congratulate');
  if (!mayRemark() || !isFirstTime(`record:${game}`)) return;
  const line = records[game] ?? 'Новый рекорд: {score}! Записал его на листке.';
  appPinnet.speak(
    `🏆 <strong>Новый рекорд!</strong><br>${line.replace('{score}', String(score))}`,
    [
      { text: '• Это была разминка', action: () => window.pinnetTalk?.adjustAffinity(1) },
      { text: '🚨 Шеф идет! (Показать таблицу)', action: () => window.pinnetSystem?.toggleOfficeGameBoss?.(game) },
    ],
    '🏆',
    9000,
  );
  window.pinnetTalk?.countReaction('app');
}

answer({
  onOfficeGameEvent(game, kind, { score }) {
    if (kind !== 'high_score') return;
    clearTimeout(waiting);
    congratulate(game, Number(score));
  },

  onHeartsEvent(kind, { human, name }) {
    if (kind !== 'moon' || !mayRemark()) return;
    if (human) {
      appPinnet.speak(
        'Вы забрали ВСЕ червы и даму пик! Это называется «пролететь Луну». Остальным записали по 26, а я записал вас в космонавты.',
        [],
        '🚀',
        9000,
        {
          anim: 'congratulate',
        },
      );
    } else {
      appPinnet.speak(
        `Кажется, <strong>${escape(name)}</strong> только что пролетел Луну. А с виду такой тихий игрок.`,
        [],
        '🌙',
        8000,
      );
    }
    window.pinnetTalk?.countReaction('app');
  },
});
