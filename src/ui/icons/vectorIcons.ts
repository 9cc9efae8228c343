import { __iconData as BookOpen } from 'lucide-react-native/icons/book-open';
import { __iconData as CalendarDays } from 'lucide-react-native/icons/calendar-days';
import { __iconData as Clock } from 'lucide-react-native/icons/clock';
import { __iconData as Clock3 } from 'lucide-react-native/icons/clock-3';
import { __iconData as FilePen } from 'lucide-react-native/icons/file-pen';
import { __iconData as Star } from 'lucide-react-native/icons/star';
import { __iconData as Timer } from 'lucide-react-native/icons/timer';
import type { IconDrawing } from './IconPath';

/** The icons that the app uses from published sets, by their names in those sets. */
export const vectorIcons = {
  AntDesign: { star: { filled: Star }, staro: Star },
  FontAwesome: { star: { filled: Star }, 'star-o': Star },
  MaterialCommunityIcons: {
    'book-open-page-variant': BookOpen,
    'calendar-month-outline': CalendarDays,
    'clock-outline': Clock,
    'clock-time-three-outline': Clock3,
    'file-document-edit-outline': FilePen,
    star: { filled: Star },
    'star-outline': Star,
    'timer-outline': Timer,
  },
} satisfies Record<string, Record<string, IconDrawing>>;

export type VectorIconSet = keyof typeof vectorIcons;

export const findVectorIcon = (set: string | undefined, name: unknown): IconDrawing | undefined =>
  (vectorIcons as Record<string, Record<string, IconDrawing> | undefined>)[set ?? '']?.[String(name)];
