import { minuteClock } from '../../../core/dates/clockTexts';

export const formatTime = minuteClock;

export const convertMinutesIntoSeconds = (minutes: number) => minutes * 60;
