import emptyList from '../kit/emptyList.svg';

export const searchImages = { searchNoResult: emptyList };
