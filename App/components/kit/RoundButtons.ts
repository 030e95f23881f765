export * from './HalfRoundButton';
export * from './RoundButton';
