import { useContext } from 'react';
import { unstable_TextAncestorContext } from 'react-native';

/** Whether this text is a part of another one, whose direction it takes. */
export const useIsInText = (): boolean => useContext(unstable_TextAncestorContext);
