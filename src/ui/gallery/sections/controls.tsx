import { useRef, useState } from 'react';
import { View } from 'react-native';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppButton } from '../../AppButton';
import { AppDropdown } from '../../AppDropdown';
import { AppText } from '../../AppText';
import { BetaTag } from '../../BetaTag';
import { AppCheckBox } from '../../CheckBox';
import { AppConfirmationModal } from '../../dialogs/AppConfirmationModal';
import { AppModalAlert } from '../../dialogs/AppModalAlert';
import type { ModalBoxHandle } from '../../dialogs/AppModalBox';
import { AppTooltip } from '../../dialogs/AppTooltip';
import { CopyIconWithTooltip } from '../../dialogs/CopyIconWithTooltip';
import { DynamicHeightModalView } from '../../dialogs/DynamicHeightModalView';
import { InfoAlert } from '../../dialogs/InfoAlert';
import { FloatingAppButton } from '../../FloatingAppButton';
import { FilterSortButton } from '../../filters/FilterSortButton';
import { NotificationDots } from '../../NotificationDots';
import { AppImage } from '../../pictures/AppImage';
import { UserProfileImage } from '../../pictures/UserProfileImage';
import { SearchInputView } from '../../SearchInputView';
import type { GallerySection } from '../GallerySection';

const row = { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 16 } as const;
const nothing = () => {};

function Searching() {
  return (
    <>
      <SearchInputView value="" placeholderText="Search people" showLoadingMask />
      <SearchInputView value="Ada Lovelace" textInputStyles={{ height: 44 }} />
      <SearchInputView
        value=""
        placeholderText="Clear and search in one place"
        showSearchIcon={false}
        useSamePlaceForClearAndSearch
        enableAudioSearch
      />
      <FilterSortButton onPressSortButton={nothing} onPressFilterButton={nothing} />
      <FilterSortButton filterCount={3} sortBy="Due date" onPressSortButton={nothing} />
    </>
  );
}

function Checking() {
  const [isChecked, setChecked] = useState(true);
  const shared = { isChecked, onPress: () => setChecked(!isChecked) };
  return (
    <>
      <AppCheckBox {...shared} rightText="Tell me by mail" />
      <AppCheckBox {...shared} animate multiSelectOptionEnabled={false} rightText="A radio button" />
      <AppCheckBox {...shared} isIndeterminate rightText="Some of them" />
      <AppCheckBox {...shared} disabled rightText="Disabled" />
      <AppCheckBox {...shared} leftText="With an explanation" infoMessage="One mail a day, in the morning." />
    </>
  );
}

function People() {
  return (
    <View style={row}>
      <UserProfileImage name="Ada Lovelace" size={56} />
      <UserProfileImage name="Grace Hopper" size={56} invert />
      <UserProfileImage name="Alan Turing" size={56} shadow />
      {[undefined, 7, 128].map((count) => (
        <View key={String(count)} style={{ padding: 6 }}>
          <AppImage fontIcon renderOnlyIcon source={ImageAssets.chatUnfilledSVG} size={28} />
          <NotificationDots count={count} />
        </View>
      ))}
      <BetaTag />
      <AppTooltip message="Shows what your team is learning" />
      <CopyIconWithTooltip
        isTooltipDisplayed
        tooltipMessage="Copy the link"
        tooltipSize={24}
        copyUrlOnPress={async () => {}}
      />
    </View>
  );
}

const periods = ['This month', 'This quarter', 'This year'].map((display, id) => ({ id, display }));

function Opening() {
  const [period, setPeriod] = useState(0);
  const list = useRef<ModalBoxHandle>(null);
  const sheet = useRef<ModalBoxHandle>(null);
  const question = useRef<ModalBoxHandle>(null);
  const alert = useRef<ModalBoxHandle>(null);
  return (
    <>
      <AppButton buttonNeutral title={periods[period].display} onPress={() => list.current?.open()} />
      <AppDropdown
        data={periods}
        modalRef={list}
        activeId={period}
        backdropColor="#000000"
        onItemSelect={({ id }) => {
          setPeriod(id);
          list.current?.close();
        }}
      />
      <AppButton buttonNeutral title="Explanation sheet" onPress={() => sheet.current?.open()} />
      <DynamicHeightModalView
        forwardedRef={sheet}
        modalProps={{ backdropColor: '#000000', backdropOpacity: 0.3 }}
      >
        <AppText>The right answer is the second one: water boils earlier on a mountain.</AppText>
      </DynamicHeightModalView>
      <AppButton buttonNeutral title="Confirmation" onPress={() => question.current?.open()} />
      <AppConfirmationModal
        forwardedRef={question}
        title="Leave this journey?"
        description="Your progress is kept. You can come back at any time."
        positiveButtonTitle="Leave"
        negativeButtonTitle="Stay"
        positiveOnPress={() => question.current?.close()}
        negativeOnPress={() => question.current?.close()}
      />
      <AppButton buttonNeutral title="Modal alert" onPress={() => alert.current?.open()} />
      <AppModalAlert forwardedRef={alert} title="Join now?" message="The session has begun 5 minutes ago." />
    </>
  );
}

function Controls() {
  return (
    <>
      <Searching />
      <Checking />
      <People />
      <InfoAlert
        infoShort="Please don’t share personal data here."
        infoTitle="Why?"
        infoLong="Others can see it."
      />
      <Opening />
      <View style={{ height: 70 }}>
        <FloatingAppButton
          fontIcon
          source={ImageAssets.addSVG}
          size={22}
          tintColor="#FFFFFF"
          accessibilityLabel="Add"
        />
      </View>
    </>
  );
}

export const controls: GallerySection = { title: 'Small controls', Content: Controls };
