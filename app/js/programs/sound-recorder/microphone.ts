export interface Microphone {
  recorder: MediaRecorder;
  stream: MediaStream;
  /** The file of everything heard, once the recorder has stopped. */
  finished: Promise<Blob>;
  /** How loud it is now, 0 to 1. */
  level(): number;
}

/** Listens to the microphone; rejects when there is none or the user forbids it. */
export async function listen(context: AudioContext): Promise<Microphone> {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
  try {
    const recorder = new MediaRecorder(stream);
    const pieces: Blob[] = [];
    recorder.addEventListener('dataavailable', ({ data }) => pieces.push(data));
    const finished = new Promise<Blob>((resolve, reject) => {
      recorder.addEventListener('stop', () => resolve(new Blob(pieces, { type: recorder.mimeType })));
      recorder.addEventListener('error', () => reject(new Error('The recorder failed')));
    });
    const meter = context.createAnalyser();
    meter.fftSize = 1024;
    const ear = context.createMediaStreamSource(stream);
    ear.connect(meter);
    finished.catch(() => {}).finally(() => ear.disconnect());
    const samples = new Float32Array(meter.fftSize);
    recorder.start();
    return {
      recorder,
      stream,
      finished,
      level() {
        meter.getFloatTimeDomainData(samples);
        return samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
      },
    };
  } catch (error) {
    for (const track of stream.getTracks()) track.stop();
    throw error;
  }
}
