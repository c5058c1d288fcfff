Pod::Spec.new do |s|
  s.name           = 'SuolanPush'
  s.version        = '1.0.0'
  s.summary        = 'Tells the push service what the system tells the app'
  s.license        = 'UNLICENSED'
  s.author         = 'Suolan'
  s.homepage       = 'https://suolan.example'
  s.platforms      = { :ios => '16.4' }
  s.source         = { git: '' }
  s.static_framework = true

  s.dependency 'Expo'
  s.dependency 'ExpoModulesCore'

  s.source_files = '**/*.swift'
end
