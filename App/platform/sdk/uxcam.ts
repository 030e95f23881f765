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
const hidden = new WeakSet<object>();

const tell = (call: string, ...details: unknown[]) => recorder.record('UXCam', call, ...details);
const tellIfStarted = (call: string, ...details: unknown[]) => {
  if (isStarted) tell(call, ...details);
};

/** Records the screen. Events before the start are dropped. */
export const UXCam = {
  optIntoSchematicRecordings: () => tell('optIntoSchematicRecordings'),
  startWithConfiguration(configuration: Configuration) {
    isStarted = isRecording = true;
    tell('start', configuration);
  },
  startNewSession() {
    isRecording = true;
    tell('startNewSession');
  },
  stopSessionAndUploadData() {
    isRecording = false;
    tell('stopSessionAndUploadData');
  },
  isRecording: async () => isRecording,
  applyOcclusion: (occlusion: Occlusion) => tell('applyOcclusion', occlusion.type),
  removeOcclusion: (occlusion: Occlusion) => tell('removeOcclusion', occlusion.type),
  allowShortBreakForAnotherApp: (allowed: boolean) => tell('allowShortBreakForAnotherApp', allowed),
  tagScreenName: (name: string) => tellIfStarted('screen', name),
  logEvent: (name: string, properties: Fields) => tellIfStarted(name, properties),
  setUserIdentity: (identity: string) => tellIfStarted('setUserIdentity', identity),
  setUserProperty: (name: string, value: string) => tellIfStarted('setUserProperty', name, value),
  /** For the `ref` of a view that shows personal data, which is then hidden in all recordings. */
  occludeSensitiveView(view: object | null) {
    if (view) hidden.add(view);
  },
  unOccludeSensitiveView(view: object | null) {
    if (view) hidden.delete(view);
  },
};
