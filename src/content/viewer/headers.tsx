import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { pop } from '../../shell/navigation/headers/backRules';
import { HeaderActions } from '../../shell/navigation/headers/HeaderActions';
import { HeaderClose } from '../../shell/navigation/headers/HeaderClose';
import { HeaderIcon } from '../../shell/navigation/headers/HeaderIcon';
import { ShareIcon } from '../../shell/navigation/headers/ShareIcon';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { ScreenProps } from '../../shell/registry';

function ArtifactActions(props: ScreenProps) {
  const { showInfo, onInfoClick, isAlreadyRated, enableRating, onPressRateIcon } = props.route.params ?? {};
  const { header } = CurrentLanguage.Language;
  // The buttons need the item, which may no longer exist.
  if (!onPressRateIcon) return null;
  return (
    <HeaderActions>
      {showInfo && (
        <HeaderIcon
          icon={ImageAssets.information}
          label={header.information}
          testID="header-information"
          size={20}
          onPress={onInfoClick}
        />
      )}
      <HeaderIcon
        icon={isAlreadyRated ? ImageAssets.rating : ImageAssets.ratingUnFilled}
        label={header.rate}
        testID="header-rate"
        size={20}
        isDisabled={!enableRating}
        onPress={onPressRateIcon}
      />
      <ShareIcon {...props} callback="onPressShareIcon" />
    </HeaderActions>
  );
}

/** The screen sets `onBack` once it is open, because the way back depends on where it was opened from. */
const leave = (props: ScreenProps) => (props.route.params?.onBack ?? pop)(props);

export const artifactHeader = stackHeader({ back: leave, right: ArtifactActions, gestureEnabled: false });

export const ratingHeader = stackHeader({
  text: ({ artifact }) => artifact.ratingAndCommentsTitle,
  isLarge: true,
  back: null,
  presentation: 'modal',
  right: (props) => <HeaderClose onPress={() => pop(props)} />,
});
