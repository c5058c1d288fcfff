import { type AudioPlayer, createAudioPlayer, setAudioModeAsync } from 'expo-audio';

const files = {
  '0': require('../Sounds/0.mp3'),
  '1': require('../Sounds/1.mp3'),
  '2': require('../Sounds/2.mp3'),
  '3': require('../Sounds/3.mp3'),
  '4': require('../Sounds/4.mp3'),
  '5': require('../Sounds/5.mp3'),
  '6': require('../Sounds/6.mp3'),
  '7': require('../Sounds/7.mp3'),
  '8': require('../Sounds/8.mp3'),
  '9': require('../Sounds/9.mp3'),
  '.': require('../Sounds/point.mp3'),
  ok: require('../Sounds/ok.mp3'),
  bad: require('../Sounds/bad.mp3'),
};

/** No sound lasts longer; a call that takes the loudspeaker away may leave one without an end. */
const LONGEST = 2000;
const BETWEEN_DIGITS = 200;

const players = new Map<string, AudioPlayer>();

function playerOf(key: string) {
  if (!(key in files)) throw new Error(`There is no sound for "${key}".`);
  // An iPhone would take a moment to wake its loudspeaker for each sound.
  const player =
    players.get(key) ?? createAudioPlayer(files[key as keyof typeof files], { keepAudioSessionActive: true });
  players.set(key, player);
  return player;
}

// Whoever scans listens instead of looking, also with a muted iPhone, and perhaps to music.
setAudioModeAsync({ playsInSilentMode: true, interruptionMode: 'mixWithOthers' }).catch(console.warn);
// The first scan shouldn't wait for its tone to be read.
playerOf('ok');
playerOf('bad');

/** Plays a sound from its start to its end. */
async function play(key: string) {
  const player = playerOf(key);
  await player.seekTo(0);
  await new Promise<void>((resolve, reject) => {
    const finish = (settle: () => void) => {
      clearTimeout(timer);
      subscription.remove();
      settle();
    };
    const timer = setTimeout(() => finish(resolve), LONGEST);
    const subscription = player.addListener('playbackStatusUpdate', ({ didJustFinish, error }) => {
      if (error) finish(() => reject(new Error(String(error))));
      else if (didJustFinish) finish(resolve);
    });
    player.play();
  });
}

let numbersSpoken = 0;

async function speak(characters: string) {
  const turn = ++numbersSpoken;
  for (const [position, character] of characters.split('').entries()) {
    if (position) await new Promise((resolve) => setTimeout(resolve, BETWEEN_DIGITS));
    // Two numbers at once would be heard as a third one.
    if (turn !== numbersSpoken) return;
    await play(character);
  }
}

/** Speaks a number digit by digit, from the given position on. A newer number cuts it short. */
export function playQuantitySound(quantity: number | string, start = 0) {
  speak(String(Number(quantity)).slice(start)).catch(console.warn);
}

/** The tone after a scan. */
export function playSoundNewPda(failed = false) {
  play(failed ? 'bad' : 'ok').catch(console.warn);
}
