import type { ComponentRef, RefObject } from 'react';
import type { TextInput } from 'react-native';

/** Keeps a field as high as its text. Phones do so by themselves. */
export function useFieldHeight(_field: RefObject<ComponentRef<typeof TextInput> | null>, _text?: string) {}
