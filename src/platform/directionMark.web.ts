import type { useDirectionMark as onPhones } from './directionMark';

export const useDirectionMark: typeof onPhones = () => '';
