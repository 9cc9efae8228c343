import { useRef, useState } from 'react';
import { View } from 'react-native';
import { DateFormatHelper } from '../../../core/dates/DateFormatHelper';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppButton } from '../../AppButton';
import { AppText } from '../../AppText';
import { BottomSheetHeader } from '../../dialogs/BottomSheetHeader';
import { DatePickerModal } from '../../dialogs/DatePickerModal';
import { SnapSheet, type SnapSheetHandle } from '../../dialogs/SnapSheet';
import type { GallerySection } from '../GallerySection';

const ground = { padding: 16, backgroundColor: CurrentTheme.Theme.WHITE };
const text = 'Drag the strip, press it, or pull the sheet down to its end.';

function Sheets() {
  const sheet = useRef<SnapSheetHandle>(null);
  const inline = useRef<SnapSheetHandle>(null);
  const height = useRef(0);
  const [isAsking, setAsking] = useState(false);
  const [day, setDay] = useState(new Date());
  const pick = (picked: Date) => {
    setDay(picked);
    setAsking(false);
  };
  const turn = () => inline.current?.snapToIndex(1 - height.current);
  return (
    <>
      <AppButton buttonNeutral title="Sheet with two heights" onPress={() => sheet.current?.present()} />
      <SnapSheet
        ref={sheet}
        snapPoints={['50%', '100%']}
        handle={<BottomSheetHeader toggleSnapPoint={() => sheet.current?.close()} />}
      >
        <View style={{ ...ground, flex: 1 }}>
          <AppText>{text}</AppText>
        </View>
      </SnapSheet>
      <View style={{ height: 240, backgroundColor: CurrentTheme.Theme.PRIMARYCOLOR }}>
        <SnapSheet
          ref={inline}
          isInline
          snapPoints={['50%', '90%']}
          onChange={(index) => {
            height.current = index;
          }}
          handle={<BottomSheetHeader toggleSnapPoint={turn} />}
        >
          <View style={{ ...ground, flex: 1 }}>
            <AppText>This one lies in the page.</AppText>
          </View>
        </SnapSheet>
      </View>
      <AppButton
        buttonNeutral
        title={DateFormatHelper.formatDate(day, 'MMM Do, YYYY')}
        onPress={() => setAsking(true)}
      />
      <DatePickerModal
        isVisible={isAsking}
        value={day}
        minimumDate={new Date(1970, 0, 1)}
        maximumDate={new Date()}
        onConfirm={pick}
        onCancel={() => setAsking(false)}
      />
    </>
  );
}

export const sheets: GallerySection = { title: 'Sheets and days', Content: Sheets };
