/*
 * Provides the Turkish terms of service as nested arrays: paragraphs in reading order, each
 * holding the pieces of its sentences. Text, bold passages and link values are interleaved to suit
 * Turkish word order, so a link often comes before the words that govern it, or after a colon at
 * the end of a clause. That makes the position of each piece part of the translation, and it
 * cannot be copied from a text in another language. The strong and center calls run as the module
 * loads, and the finished constant is what importers receive; nothing here is computed per request
 * or per reader.
 */
import { center, links, strong, type Wording } from '../../wording';

export const tr: Wording = [
  [center('KESTRAVEL HİZMET KOŞULLARI')],
  [
    strong(
      'DİKKAT: 10. BÖLÜM, BİZİMLE UYUŞMAZLIKLARINIZI BİREYSEL VE BAĞLAYICI TAHKİM YOLUYLA ÇÖZMENİZİ GEREKTİRİR. MAHKEMEDEN İSTEYEBİLECEKLERİNİZİ VE TALEPTE BULUNMA SÜRENİZİ SINIRLAR, TOPLU DAVA YOLUNU KAPATIR.',
    ),
  ],
  [
    'Bu sözleşme, sizinle Halvorn ve bağlı şirketleri (birlikte "HVT" veya "biz") arasındadır. Depolama aygıtınıza yönelik uygulama mağazamız Kestravel\'i ve ona ait yazılımı, web sayfalarını ve çevrimiçi hizmetleri ("Hizmetler") kapsar.',
  ],
  [
    strong(
      'BU SÖZLEŞMEYİ KABUL EDEREK VEYA HİZMETLERİ KULLANARAK SÖZLEŞMEYLE VE 5. BÖLÜMDE ANILAN HVT GİZLİLİK BİLDİRİMİYLE BAĞLI OLMAYI KABUL EDERSİNİZ. KABUL ETMİYORSANIZ HİZMETLERİ KULLANMAYIN.',
    ),
  ],
  [
    'Bu sözleşmeyi değiştirebiliriz. Önemli değişiklikleri yürürlüğe girmeden önce size bildiririz; sonrasında Hizmetleri kullanarak bunları kabul etmiş olursunuz. Hizmetleri kullanmak için en az 18 yaşında veya yaşadığınız yerde reşit olmalısınız.',
  ],
  [strong('1. HİZMETLERİN KULLANIMI VE SINIRLARI')],
  [
    'Bu sözleşmeye uyduğunuz sürece, sahibi olduğunuz veya davet edildiğiniz bir depolama aygıtımızla Hizmetleri kullanmanız için size kişisel, sınırlı ve münhasır olmayan bir lisans veririz. Bu lisansı devredemezsiniz.',
  ],
  [
    'Hizmetler, depolama aygıtınız için uygulama bulmanızı, yüklemenizi ve kullanmanızı sağlar. Bazı uygulamalar bize, bazıları başkalarına aittir. Bir uygulamanın, bunlara ek olarak geçerli kendi koşulları olabilir.',
  ],
  [
    'Hizmetleri yasaları çiğnemek, başkalarının haklarını ihlal etmek, zararlı yazılım yaymak veya bir sisteme izinsiz girmek için kullanamazsınız. Yasaların açıkça izin verdiği hâller dışında Hizmetleri aksatamaz, kopyalayamaz, yeniden satamaz veya tersine mühendisliğe tabi tutamazsınız.',
  ],
  [strong('2. BİZİM VE LİSANS VERENLERİMİZİN SAKLI HAKLARI')],
  [
    'Hizmetler satılmaz, lisanslanır. Bu sözleşmenin size açıkça vermediği tüm haklar bizde ve lisans verenlerimizde saklıdır. Kendi dosyalarınız sizin kalır.',
  ],
  [strong('3. BAŞKA ÜRETİCİLERİN AYGITLARI')],
  [
    'Hizmetleri kullanmak için başka bir üreticinin telefonu, bilgisayarı veya başka bir aygıtı gerekebilir. Bu aygıtlardan sorumlu değiliz ve Hizmetlerin bunların her biriyle çalışacağını taahhüt etmeyiz.',
  ],
  [strong('4. GÜNCELLEMELER')],
  [
    'Hizmetleri ve depolama aygıtınızdaki uygulamaları, otomatik olarak ve bildirimsiz de güncelleyebiliriz. Bir güncelleme özellik ekleyebilir, değiştirebilir veya kaldırabilir. Bu sözleşme her güncellemeyi kapsar.',
  ],
  [strong('5. KAYIT, KİŞİSEL VERİLER, ÖDEME VE VERGİLER')],
  [
    'Hizmetleri kullanmak için, bilgilerini doğru tutmanız gereken bir hesap gerekir. Hesabınıza, aygıtınıza ve Hizmetleri kullanımınıza ilişkin verileri ',
    strong('HVT Gizlilik Bildirimi'),
    ' uyarınca toplarız; bildirimi şu adreste okuyabilirsiniz: ',
    links.privacyStatement,
    '. Başka bir üreticinin uygulamasını etkinleştirdiğinizde, uygulamanın gerektirdiği verileri ',
    strong('HVT Gizlilik Bildirimi'),
    ' çerçevesinde izin verildiği ölçüde o üreticiyle paylaşırız. Üreticinin bu verileri kullanımına ',
    strong('HVT Gizlilik Bildirimi'),
    ' değil, kendi politikası uygulanır.',
  ],
  [
    'Bazı uygulamalar ücretlidir. Ödemeler, harici bir ödeme kuruluşunca kendi koşullarına göre işlenir. Yasa veya teklif aksini belirtmedikçe satın almalar kesindir.',
  ],
  [
    'Gelirimiz üzerinden alınanlar hariç, satın almalarınıza ve Hizmetleri kullanımınıza ilişkin tüm vergi ve harçlar size aittir.',
  ],
  [strong('6. OTURUM AÇMA BİLGİLERİNİZ')],
  [
    'Kullanıcı adınızı ve parolanızı gizli tutun. Hesabınızla yapılanlardan siz sorumlusunuz. Birinin hesabınızı izinsiz kullandığını düşünüyorsanız derhâl bize bildirin.',
  ],
  [strong('7. BAŞKALARININ İÇERİK VE HİZMETLERİ')],
  [
    'Hizmetler, denetlemediğimiz ve onaylamadığımız üçüncü kişi içerik, uygulama ve hizmetlerine yönlendirebilir. İhlal bildirimlerini ',
    strong('HVT Telif Hakkı Politikası'),
    ' uyarınca yanıtlar ve ihlali yineleyenlerin hesaplarını kapatabiliriz; politikayı şu adreste okuyabilirsiniz: ',
    links.copyright,
    '.',
  ],
  [
    'Başkalarının hangi uygulamalarının sunulacağına biz karar veririz ve bunları her zaman kısıtlayabilir veya geri çekebiliriz. Bir uygulamanın sunulmaya devam edeceğini taahhüt etmeyiz.',
  ],
  [strong('8. GARANTİ VERİLMEMESİ')],
  [
    'YASALARIN İZİN VERDİĞİ ÖLÇÜDE HİZMETLER "OLDUĞU GİBİ" VE "MEVCUT OLDUĞU ŞEKİLDE" SUNULUR. SATILABİLİRLİK, BELİRLİ BİR AMACA UYGUNLUK VEYA HAK İHLALİ BULUNMAMASI DAHİL, AÇIK VEYA ZIMNİ HİÇBİR GARANTİ VERMEYİZ.',
  ],
  [
    'HİZMETLERİN KESİNTİSİZ, GÜVENLİ VEYA HATASIZ OLACAĞINI TAAHHÜT ETMEYİZ. DOSYALARINIZIN AYRI BİR KOPYASINI SAKLAYIN. TÜKETİCİ OLARAK YASAL HAKLARINIZ SAKLIDIR.',
  ],
  [strong('9. SORUMLULUĞUN SINIRLARI')],
  [
    'YASALARIN İZİN VERDİĞİ ÖLÇÜDE BİZ VE LİSANS VERENLERİMİZ, HİZMETLERDEN DOĞAN DOLAYLI, ARIZİ VEYA SONUÇ NİTELİĞİNDEKİ ZARARLARDAN, VERİ VEYA KÂR KAYBINDAN SORUMLU DEĞİLİZ.',
  ],
  [
    'TOPLAM SORUMLULUĞUMUZ, TALEPTEN ÖNCEKİ ON İKİ AYDA HİZMETLER İÇİN ÖDEDİĞİNİZ TUTARLA VEYA DAHA YÜKSEKSE 25 ABD DOLARIYLA SINIRLIDIR. BURADAKİ HİÇBİR HÜKÜM, YASA GEREĞİ SINIRLANAMAYAN SORUMLULUĞU SINIRLAMAZ.',
  ],
  [strong('10. UYUŞMAZLIKLAR VE TAHKİM')],
  [
    strong('a. Uyuşmazlıklar.'),
    ' "Uyuşmazlık", hukuki dayanağı ne olursa olsun, Hizmetler veya bu sözleşme hakkında aramızdaki her türlü talep veya anlaşmazlıktır. ',
    strong('FİKRİ MÜLKİYET HAKLARININ GEÇERLİLİĞİNE VEYA İHLALİNE İLİŞKİN TALEPLER UYUŞMAZLIK SAYILMAZ.'),
  ],
  [
    strong('b. Uyuşmazlığın bildirimi.'),
    ' Uyuşmazlık ileri süren taraf önce adını, adresini, olayları ve talebini diğer tarafa yazılı olarak bildirmelidir. Aygıtınızın ambalajındaki adresten hukuk bölümümüze yazın. Taraflar ardından 60 gün boyunca konuyu sulhen çözmeye çalışır.',
  ],
  [
    strong('c. Bağlayıcı tahkim.'),
    ' Bu yolla çözülmeyen Uyuşmazlığı tarafsız bir hakem karara bağlar. ',
    strong('SİZ VE BİZ, UYUŞMAZLIĞIN HÂKİM VEYA JÜRİ TARAFINDAN KARARA BAĞLANMASI HAKKINDAN FERAGAT EDERİZ.'),
    ' Hakem kararı kesindir ve her yetkili mahkemece icra edilebilir.',
  ],
  [
    strong('d. Küçük talepler.'),
    ' Koşullarını taşıyorsa Uyuşmazlığı bunun yerine yaşadığınız yerdeki küçük talepler mahkemesine götürebilirsiniz.',
  ],
  [
    strong(
      'e. SÜRE. YASALARIN İZİN VERDİĞİ ÖLÇÜDE TALEP, İLK KEZ İLERİ SÜRÜLEBİLECEĞİ GÜNDEN İTİBAREN BİR YIL İÇİNDE İLERİ SÜRÜLMELİDİR. AKSİ HÂLDE HAK DÜŞER.',
    ),
  ],
  [
    strong(
      'f. TOPLU DAVA YASAĞI. HER UYUŞMAZLIK BİREYSEL OLARAK KARARA BAĞLANIR. NE SİZ NE DE BİZ TOPLU VEYA TEMSİLİ BİR DAVA YA DA TAHKİM BAŞLATABİLİR VEYA BUNA KATILABİLİRİZ.',
    ),
  ],
  [
    strong('g. Kurallar ve usul.'),
    ' Tahkim, tahkim kurumunun ',
    links.arbitration,
    ' adresinde yayımlanan tüketici kurallarına, bu bölümle bağdaştıkları ölçüde tabidir.',
  ],
  [
    strong('h. Tahkimin başlatılması.'),
    ' Şu adresteki tahkim talep formunu doldurun: ',
    links.arbitration,
    '. Bir nüshasını bize, bir nüshasını da kurumun ',
    links.arbitration,
    ' adresinde belirtilen ofisine (başvuru ücretiyle birlikte) gönderin.',
  ],
  [
    strong('i. Duruşmalar.'),
    ' Duruşma telefonla veya görüntülü olarak, hakem gerekli görürse evinizin yakınında yüz yüze yapılır. Taraflar yalnızca dosya üzerinden karar verilmesinde anlaşabilir.',
  ],
  [
    strong('j. Ücretler.'),
    ' Hakem talebinizi açıkça dayanaksız bulmadıkça kurumun ve hakemin ücretlerini öder, başvuru ücretinizi iade ederiz.',
  ],
  [
    strong('k. Son teklifimizi aşan karar.'),
    ' Hakem lehinize son yazılı teklifimizden fazlasına hükmederse, hükmedilen tutar ile 1.000 ABD dolarından yüksek olanını size öderiz.',
  ],
  [
    strong('l. Avukatlık ücretleri.'),
    ' 10.k bölümündeki durumda makul avukatlık ücretlerinizi de öderiz. Hakem talebinizi açıkça dayanaksız bulmadıkça kendi ücretlerimizi sizden istemeyiz.',
  ],
  [
    strong('m. Kapsam dışında kalma.'),
    ' Bu sözleşmeyi ilk kabulünüzden itibaren 30 gün içinde bize yazarak bu bölümün dışında kalabilirsiniz. Sözleşmenin geri kalanı yürürlükte kalır.',
  ],
  [
    strong('n. Bölünebilirlik.'),
    ' 10.f bölümü bir Uyuşmazlığa uygulanamazsa o Uyuşmazlığı mahkeme karara bağlar. Bu bölümün başka bir kısmı uygulanamazsa geri kalanı geçerliliğini korur.',
  ],
  [strong('11. KAMU KULLANICILARI')],
  [
    "Hizmetler, özel kaynaklarla geliştirilmiş ticari bilgisayar yazılımıdır. Amerika Birleşik Devletleri'nin ve diğer devletlerin kurumları yalnızca bu sözleşmenin her kullanıcıya verdiği hakları edinir.",
  ],
  [strong('12. İHRACAT DENETİMİ')],
  [
    'Hizmetlere uygulanan ihracat ve yaptırım mevzuatına uymalısınız. Hizmetleri bu mevzuatın yasakladığı bir ülkede kullanamaz, böyle bir ülkeye veya kişiye aktaramazsınız.',
  ],
  [strong('13. TAZMİN')],
  [
    'Yasaların izin verdiği ölçüde, Hizmetleri kullanırken bu sözleşmeyi veya yasaları ihlal etmenizden doğan üçüncü kişi taleplerini, makul hukuki masraflar dahil, bize tazmin edersiniz.',
  ],
  [strong('14. FESİH')],
  [
    'Uygulamalarınızı devre dışı bırakıp Hizmetleri kullanmayı keserek bu sözleşmeyi her zaman sona erdirebilirsiniz. Sözleşmeyi ihlal ederseniz veya Hizmetleri sonlandırırsak erişiminizi askıya alabilir ya da sona erdirebiliriz.',
  ],
  ['Sözleşmeyle birlikte lisansınız da sona erer. 2, 5, 8 ila 10, 13, 14 ve 17. bölümler uygulanmaya devam eder.'],
  [strong('15. AÇIK KAYNAK BİLEŞENLERİ')],
  [
    'Hizmetler, kendi lisanslarına tabi açık kaynak yazılımlar içerir. Böyle bir lisans size bu sözleşmeden fazla hak veriyorsa o lisans esas alınır.',
  ],
  [strong('16. DESTEK VE GERİ BİLDİRİM')],
  [
    'Hizmetlerle ilgili yardımı şu adreste bulabilirsiniz: ',
    links.support,
    '. Başka bir üreticinin uygulaması için o üreticiye başvurun. Bize gönderdiğiniz fikir ve geri bildirimleri serbestçe ve bedelsiz kullanabiliriz.',
  ],
  [strong('17. GENEL HÜKÜMLER')],
  [
    'Bu metin, Hizmetler hakkında aramızdaki sözleşmenin tamamıdır. Bir kısmı uygulanamazsa geri kalanı yürürlükte kalır. Bir hakkı kullanmamamız ondan feragat anlamına gelmez. Bu sözleşmeyi devredemezsiniz; biz halefimize devredebiliriz. Sözleşme, yaşadığınız yerin emredici hukukunun sağladığı koruma saklı kalmak üzere, merkezimizin bulunduğu yerin hukukuna tabidir.',
  ],
  ['Son güncelleme: Temmuz 2018'],
];
