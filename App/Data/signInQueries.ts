import { graphql } from './graphql';
import { mutation } from './mutation';

export const sendSmsCode = mutation({
  property: 'sendSmsCode',
  document: graphql(`
    mutation sendSmsCode($input: SendSmsCodeInput!) { sendSmsCode(input: $input) { status message } }
  `),
});

export const signInUser = mutation({
  property: 'signInUser',
  document: graphql(`
    mutation signInUser($input: SignInUserInput!) {
      signInUser(input: $input) { jwtToken refreshToken user { id } }
    }
  `),
});

export const refreshToken = mutation({
  property: 'refreshToken',
  document: graphql(`
    mutation refreshToken($input: RefreshTokenInput!) { refreshToken(input: $input) { jwtToken refreshToken } }
  `),
});

export const checkRefreshToken = mutation({
  property: 'checkRefreshToken',
  document: graphql(`
    mutation checkRefreshToken($input: RefreshTokenInput!) { checkRefreshToken(input: $input) { valid } }
  `),
});

export const signInQR = mutation({
  property: 'signInQR',
  document: graphql(
    `mutation signInQR($input: SignInQRInput!) { signInQR(input: $input) { status message } }`,
  ),
});

export const signOutUser = mutation({
  property: 'signOutUser',
  document: graphql(`mutation signOutUser($input: EmptyInput!) { signOutUser(input: $input) { success } }`),
});
