import type { StackNavigationOptions } from '@react-navigation/stack';
import type { ReactNode } from 'react';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { StringTable } from '../../../core/languages/en';
import { fillTerms } from '../../../core/languages/fillTerms';
import { CommonStyles } from '../../../core/theme/CommonStyles';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { FontSizes } from '../../../core/theme/fonts';
import type { ScreenProps } from '../../registry';
import type { BackRule } from './backRules';
import { HeaderBack } from './HeaderBack';

interface HeaderRow extends Omit<StackNavigationOptions, 'title' | 'headerLeft' | 'headerRight'> {
  /** The route parameter that holds the title. If it is set, `text` is not used. */
  titleParam?: string;
  text?: (texts: StringTable) => string;
  isLarge?: boolean;
  /** What the back control does: by default it goes back one screen; null removes it. */
  back?: BackRule | null;
  right?: (props: ScreenProps) => ReactNode;
}

/** The header of a route in one line: `stackHeader({ text: ({ calendar }) => calendar.title })`. */
export const stackHeader =
  ({ titleParam, text, isLarge, back, right, ...options }: HeaderRow) =>
  (props: ScreenProps): StackNavigationOptions => {
    const given = titleParam && props.route.params?.[titleParam];
    return {
      title: given || fillTerms(text?.(CurrentLanguage.Language)),
      ...(isLarge && { headerTitleStyle: [CommonStyles.headerTitleStyle, { fontSize: FontSizes.LARGE }] }),
      ...(back !== undefined && {
        headerLeft: () =>
          back && (
            <HeaderBack
              onPress={() => back(props)}
              // A transparent header covers a picture, on which white can be read.
              tint={options.headerTransparent ? CurrentTheme.Theme.WHITE : undefined}
            />
          ),
      }),
      ...(right && { headerRight: () => right(props) }),
      ...options,
    };
  };
