/*
 * Chooses between the company's splash picture and the app's own logo and drawing, depending on
 * what the splash query has brought.
 */
import { useWindowDimensions, View } from 'react-native';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import { fetchSplashScreens } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { Logo } from '@/Images/Logo';
import { SplashPicture } from '@/Images/SplashPicture';
import { Splash } from './Splash';
import { startStyles } from './startStyles';

/** The first screen of every start: the company's splash picture, or the app's own until one has come. */
export const Landing = withData(
  [fetchCurrentStaffWithRole, fetchSplashScreens],
  function Landing({ currentStaffWithRole, splashScreens }) {
    const { width } = useWindowDimensions();
    // Only the first node is used. A missing list and an empty one both leave `splash` undefined,
    // which selects the app's own picture.
    const [splash] = splashScreens.splashScreens?.nodes ?? [];
    // `Splash` mounts only once there is a picture, so its three seconds count from then.
    return (
      <View style={startStyles.container}>
        {splash ? (
          <Splash splash={splash} staff={currentStaffWithRole} />
        ) : (
          <>
            <View style={startStyles.logoTextWrap}>
              <Logo size={150} />
            </View>
            <View style={startStyles.logoBgWrap}>
              <SplashPicture width={width} />
            </View>
          </>
        )}
      </View>
    );
  },
);
