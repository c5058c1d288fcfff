import { graphql } from './graphql';
import { mutation } from './mutation';

export const sendSmsCode = mutation(
  graphql(`
    mutation sendSmsCode($input: SendSmsCodeInput!) { sendSmsCode(input: $input) { status message } }
  `),
);

export const signInUser = mutation(
  graphql(`
    mutation signInUser($input: SignInUserInput!) {
      signInUser(input: $input) { jwtToken refreshToken user { id } }
    }
  `),
);

export const refreshToken = mutation(
  graphql(`
    mutation refreshToken($input: RefreshTokenInput!) { refreshToken(input: $input) { jwtToken refreshToken } }
  `),
);

export const checkRefreshToken = mutation(
  graphql(`
    mutation checkRefreshToken($input: RefreshTokenInput!) { checkRefreshToken(input: $input) { valid } }
  `),
);

export const signInQR = mutation(
  graphql(`mutation signInQR($input: SignInQRInput!) { signInQR(input: $input) { status message } }`),
);

export const signOutUser = mutation('signOutUser');
