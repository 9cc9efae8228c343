import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { HeaderIcon } from '../../shell/navigation/headers/HeaderIcon';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';

export const enrolmentHeader = stackHeader({
  text: ({ terms }) => terms.module,
  right: ({ route }) =>
    route.params?.toggleFilter && (
      <HeaderIcon
        icon={ImageAssets.filterBox}
        label={CurrentLanguage.Language.common.filterTitle}
        testID="header-filter"
        size={18}
        onPress={route.params.toggleFilter}
      />
    ),
});
