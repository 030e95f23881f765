import { recorder } from '../recorder';

type Fields = Readonly<Record<string, unknown>>;
/** Content to hide in recordings. */
export type Occlusion = { type: 'blur'; blurRadius: number; hideGestures: boolean } | { type: 'textFields' };
interface Configuration {
  userAppKey: string;
  enableAutomaticScreenNameTagging: boolean;
  enableImprovedScreenCapture: boolean;
}

let isStarted = false;
let isRecording = false;
const hiddenViews = new WeakSet<object>();

const record = (call: string, ...details: unknown[]) => recorder.record('UXCam', call, ...details);
const recordIfStarted = (call: string, ...details: unknown[]) => {
  if (isStarted) record(call, ...details);
};

/** Records the screen. Events before the start are dropped. */
export const UXCam = {
  optIntoSchematicRecordings: () => record('optIntoSchematicRecordings'),
  startWithConfiguration(configuration: Configuration) {
    isStarted = isRecording = true;
    record('start', configuration);
  },
  startNewSession() {
    isRecording = true;
    record('startNewSession');
  },
  stopSessionAndUploadData() {
    isRecording = false;
    record('stopSessionAndUploadData');
  },
  isRecording: async () => isRecording,
  applyOcclusion: (occlusion: Occlusion) => record('applyOcclusion', occlusion.type),
  removeOcclusion: (occlusion: Occlusion) => record('removeOcclusion', occlusion.type),
  allowShortBreakForAnotherApp: (allowed: boolean) => record('allowShortBreakForAnotherApp', allowed),
  tagScreenName: (name: string) => recordIfStarted('screen', name),
  logEvent: (name: string, properties: Fields) => recordIfStarted(name, properties),
  setUserIdentity: (identity: string) => recordIfStarted('setUserIdentity', identity),
  setUserProperty: (name: string, value: string) => recordIfStarted('setUserProperty', name, value),
  /** For the `ref` of a view that shows personal data, which is then hidden in all recordings. */
  occludeSensitiveView(view: object | null) {
    if (view) hiddenViews.add(view);
  },
  unOccludeSensitiveView(view: object | null) {
    if (view) hiddenViews.delete(view);
  },
};
