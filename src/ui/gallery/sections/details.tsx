import { useState } from 'react';
import { View } from 'react-native';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppDropdownButton } from '../../AppDropdownButton';
import { AppRadioButtonGroup } from '../../AppRadioButtonGroup';
import { AppTag } from '../../AppTag';
import { AppText } from '../../AppText';
import { CountDownTimer } from '../../CountDownTimer';
import { SwipeableListItem } from '../../lists/SwipeableListItem';
import { ProgressIndicator, ProgressIndicatorType } from '../../ProgressIndicator';
import { AppAnimatedImage } from '../../pictures/AppAnimatedImage';
import { AppTabBar } from '../../tabs/AppTabBar';
import type { GallerySection } from '../GallerySection';

const row = { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 12 } as const;
const nothing = () => {};

const routes = ['To do', 'Started', 'Completed'].map((name) => ({ key: name, name }));

function Tabs({ hasList = false }: { hasList?: boolean }) {
  const [index, setIndex] = useState(0);
  const navigation = {
    emit: () => ({ defaultPrevented: false }),
    dispatch: () => {},
    navigate: (name: string) => setIndex(routes.findIndex((route) => route.name === name)),
  };
  return (
    <AppTabBar
      state={{ routes, index }}
      descriptors={{ 'To do': { options: { tabBarIcon: hasList ? ImageAssets.bulletList : undefined } } }}
      navigation={navigation}
      scrollEnabled
      showDropDown={hasList}
    />
  );
}

function Choices() {
  const [choices, setChoices] = useState([
    { label: 'Every day', isSelected: true },
    { label: 'Once a week' },
    { label: 'Never', disabled: true },
  ]);
  return <AppRadioButtonGroup radioButtonsData={choices} onChange={setChoices} />;
}

function Details() {
  const { ALERT, WHITE } = CurrentTheme.Theme;
  const action = (
    <View style={{ width: 96, justifyContent: 'center', alignItems: 'center', backgroundColor: ALERT }}>
      <AppText style={{ color: WHITE }}>Remove</AppText>
    </View>
  );
  return (
    <>
      <Tabs />
      <Tabs hasList />
      <View style={row}>
        <AppTag text="Compulsory" />
        <AppTag text="Safety" icon={ImageAssets.lockSVG} tailContent="+3" />
        <AppTag
          text="A tag to press"
          disabled={false}
          onPress={nothing}
          ctrStyle={{ backgroundColor: ALERT }}
        />
      </View>
      <View style={row}>
        <ProgressIndicator progress={42} />
        <ProgressIndicator progress={100} />
        <ProgressIndicator progress={42} type={ProgressIndicatorType.PIE} />
        <CountDownTimer countDownDuration={300_000} />
        <AppDropdownButton text="This month" onPress={nothing} />
        <AppAnimatedImage size={56} />
      </View>
      <Choices />
      <SwipeableListItem
        right={action}
        item={
          <AppText style={{ paddingVertical: 16, backgroundColor: WHITE }}>
            A row to swipe towards its start
          </AppText>
        }
      />
    </>
  );
}

export const details: GallerySection = { title: 'Tabs, tags and progress', Content: Details };
